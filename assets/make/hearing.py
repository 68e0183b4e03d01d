"""How a sound is heard: its pitch and its loudness. Needs Debian's python3-numpy."""
import numpy as np

WINDOW = 0.2  # seconds over which the ear adds up


def ear(frequencies):
    """How strongly the ear takes each frequency in: the K weighting of ITU-R BS.1770."""
    z = np.exp(-2j * np.pi * frequencies / 48000)
    shelf = (1.53512485958697 - 2.69169618940638 * z + 1.19839281085285 * z * z) / (1 - 1.69065929318241 * z + 0.73248077421585 * z * z)
    low_cut = (1 - 2 * z + z * z) / (1 - 1.99004745483398 * z + 0.99007225036621 * z * z)
    return np.abs(shelf * low_cut)


def loudness(x, rate):
    """Of the loudest moment, in decibels below full scale."""
    size = 1 << int(np.ceil(np.log2(len(x) + rate)))
    heard = np.fft.irfft(np.fft.rfft(x, size) * ear(np.fft.rfftfreq(size, 1 / rate)), size)
    energy = np.concatenate([[0], np.cumsum(heard ** 2)])
    window = int(WINDOW * rate)
    return 10 * np.log10(np.max(energy[window:] - energy[:-window]) / window + 1e-12)


def cents_off(x, note, rate):
    """How far the sound is from the note, from its strongest low partials."""
    f0 = 440 * 2 ** ((note - 69) / 12)
    start = int(min(0.08, len(x) / rate * 0.02) * rate)
    part = x[start:start + int(1.5 * rate)]
    part = part * np.hanning(2 * len(part))[len(part):]  # the beginning counts most
    size = 1 << 20
    power = np.abs(np.fft.rfft(part, size)) ** 2
    frequencies = np.arange(1, len(power)) * rate / size
    found = []
    for partial in (range(1, 5) if f0 > 60 else range(2, 9)):
        cents = 1200 * np.log2(frequencies / (f0 * partial))
        near = np.abs(cents) < 70
        # The middle of what is there: some instruments have several strings, each a little off.
        if near.any(): found.append((power[1:][near].sum(), np.average(cents[near], weights=power[1:][near] ** 2)))
    best = max(strength for strength, _ in found)
    strong = [(np.sqrt(strength), cents) for strength, cents in found if strength > best * 0.04]
    return sum(a * c for a, c in strong) / sum(a for a, c in strong)
