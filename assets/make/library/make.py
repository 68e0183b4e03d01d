#!/usr/bin/python3
"""Makes the library: its files in assets/Library, named by their digests, and its catalogues in assets/Data."""
import hashlib, io, json, os, shutil, subprocess, sys, tempfile
from xml.etree import ElementTree
from PIL import Image

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.append(os.path.dirname(HERE))
import backdrops, noises, sounds, sprites
from draw import at, emoji

FILES, DATA = f"{HERE}/../../Library", f"{HERE}/../../Data"
SOUND_RATE = 22050
SVG = "http://www.w3.org/2000/svg"
ElementTree.register_namespace("", SVG)
TAGS = {
    "Animals": "动物", "People": "人物", "Fantasy": "奇幻", "Moving": "会动的", "Nature": "自然", "Food": "食物", "Sports": "运动", "Music": "音乐",
    "Vehicles": "交通工具", "Things": "物品", "Letters": "字母和数字", "Town": "城镇", "Indoors": "室内", "Water": "水边",
    "Night": "夜晚", "Space": "太空", "Games": "游戏"}
chinese_of = {"All": "全部", **TAGS}


def store(content, extension):
    name = f"{hashlib.md5(content).hexdigest()}.{extension}"
    with open(f"{FILES}/{name}", "wb") as file: file.write(content)
    return name


def without_idle_groups(element):
    """What to keep of an element. Each group costs a press on Ungroup, so one around a single part gives way to that part."""
    element[:] = [kept for part in element for kept in without_idle_groups(part)]
    if element.tag != f"{{{SVG}}}g" or len(element) > 1 or element.attrib.keys() - {"transform", "fill"}: return [element]
    for part in element:
        transforms = [each.get("transform") for each in (element, part) if each.get("transform")]
        part.attrib = {**element.attrib, **part.attrib}
        if transforms: part.set("transform", " ".join(transforms))
    return list(element)


def document(body, width, height):
    svg = ElementTree.fromstring(f'<svg xmlns="{SVG}" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{body}</svg>')
    [kept] = without_idle_groups(svg)
    return ElementTree.tostring(kept).replace(b" />", b"/>")


def named(english, chinese):
    """Each catalogue has its own table: a sprite and a sound of one name may differ in Chinese."""
    chinese_of[english] = chinese
    return english


def costumes_of(name, chinese, drawings):
    """All get the same frame, so that a sprite keeps its place while they change."""
    picture = subprocess.run(["rsvg-convert"], input=document(at(200, 200, drawings), 400, 400), check=True, capture_output=True).stdout
    left, top, right, bottom = Image.open(io.BytesIO(picture)).getchannel("A").getbbox()
    width, height = right - left + 2, bottom - top + 2
    for number, drawing in enumerate(drawings, 1):
        suffix = f" {number}" if len(drawings) > 1 else ""
        yield {"costumeName": named(name + suffix, chinese + suffix), "bitmapResolution": 1,
               "baseLayerMD5": store(document(at(201 - left, 201 - top, drawing), width, height), "svg"),
               "rotationCenterX": width / 2, "rotationCenterY": height / 2}


def wav_of(samples):
    with tempfile.TemporaryDirectory() as folder:
        sounds.save(f"{folder}/sound", sounds.level(sounds.cut(samples, 10, 0.02), -19), SOUND_RATE)
        with open(f"{folder}/sound.wav", "rb") as file: return file.read()


def write(name, content):
    rows = [json.dumps(row, ensure_ascii=False) for row in content]
    with open(f"{DATA}/{name}.json", "w", encoding="utf-8") as file: file.write("[\n" + ",\n".join(rows) + "\n]\n")


def write_catalogue(kind, entries, first_tag, further_names=()):
    """The panel opens on the first tag; the others follow in the order of TAGS."""
    used = {tag for entry in entries for tag in entry["tags"]}
    assert used <= TAGS.keys(), used - TAGS.keys()
    tags = sorted((tag for tag in TAGS if tag in used), key=lambda tag: tag != first_tag)
    write(f"{kind}s", entries)
    write(f"{kind}-tags", [{"tag": tag} for tag in tags])
    names = ["All", *tags, *(entry["name"] for entry in entries), *further_names]
    write(f"{kind}-names", [{"en": name, "zh": chinese_of[name]} for name in dict.fromkeys(names)])


def sound_entry(name, chinese, tags, samples):
    """Its picture stands where a sprite has its costumes."""
    picture = store(document(emoji(noises.PICTURES[name], 40, 40, 80), 80, 80), "svg")
    return {"name": named(name, chinese), "md5": store(wav_of(samples), "wav"), "tags": tags,
            "json": {"costumes": [{"baseLayerMD5": picture}]}}


def costume_entries(name, costumes, tags):
    """The steps of a movement look much alike, so two stand for all. They make a movement too."""
    shown = costumes[:3:2] if name in sprites.MOVEMENTS else costumes
    return [{"name": label["costumeName"], "md5": each["baseLayerMD5"], "tags": tags,
             "info": [each["rotationCenterX"], each["rotationCenterY"], 1]}
            for label, each in zip(costumes, shown)]


def main():
    shutil.rmtree(FILES, ignore_errors=True)
    for folder in FILES, DATA: os.makedirs(folder, exist_ok=True)

    heard = [sound_entry(*sound) for sound in noises.ALL]
    write_catalogue("sound", heard, "Animals")
    file_of = {entry["name"]: entry["md5"] for entry in heard}

    figures, looks = [], []
    for name, chinese, tags, drawings, sound in sprites.ALL:
        costumes = list(costumes_of(name, chinese, drawings))
        record = {"objName": name, "costumes": costumes, "sounds": [{"soundName": sound, "md5": file_of[sound], "rate": SOUND_RATE}]}
        figures.append({"name": named(name, chinese), "md5": costumes[0]["baseLayerMD5"], "tags": tags, "json": record})
        looks += costume_entries(name, costumes, tags)
    write_catalogue("sprite", figures, "Animals")
    write_catalogue("costume", looks, "Animals", [each["costumeName"] for figure in figures for each in figure["json"]["costumes"]])

    # The centre of a backdrop is given twice as large.
    scenes = [{"name": named(name, chinese), "md5": store(document(body, 480, 360), "svg"), "tags": tags, "info": [480, 360, 1]}
              for name, chinese, tags, body in backdrops.ALL]
    write_catalogue("backdrop", scenes, "Nature")


main()
