#!/usr/bin/env python3
"""Makes the pictures of the app's own screens. Needs Debian's librsvg2-bin and imagemagick, and the pictures of animations.mjs."""
import os
import shutil
import subprocess
import tempfile

HERE = os.path.dirname(os.path.abspath(__file__))
APP = f"{HERE}/../App"

# The meadow for loading, class centre, launch, main view and login.
BACKGROUNDS = ["day", "day", "day", "day", "night"]

os.makedirs(f"{APP}/texture/background", exist_ok=True)
with tempfile.TemporaryDirectory() as drawings:
    subprocess.run(["python3", f"{HERE}/drawings/meadow.py", drawings], check=True)
    for number, name in enumerate(BACKGROUNDS, 1):
        subprocess.run(["rsvg-convert", "-w", "1440", "-h", "1080", "-o", f"{APP}/texture/background/{number}.png", f"{drawings}/{name}.svg"], check=True)
for pose in ("walk-a", "walk-b"):
    shutil.copy(f"{HERE}/../Lotties/{pose}.png", f"{APP}/template")
