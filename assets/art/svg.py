"""Tools for drawings: SVG texts go in and come out."""
import pathlib
import re
import xml.etree.ElementTree as xml

xml.register_namespace("", "http://www.w3.org/2000/svg")
HERE = pathlib.Path(__file__).parent
DRAWINGS = {file.stem: file for file in HERE.glob("*/*.svg")}


def read(name):
    """A drawing of any module."""
    return DRAWINGS.get(name, HERE / f"{name}.svg").read_text()


def swap(svg, changes):
    """Replaces texts, all at once, so that two colours can trade places."""
    return svg if not changes else re.sub("|".join(map(re.escape, changes)), lambda m: changes[m[0]], svg)


def tint(svg, colour, amount):
    """Mixes every colour of a drawing with one colour (amount 0 to 1)."""
    parts = lambda c: [int(c[i:i + 2], 16) for i in (1, 3, 5)]
    mix = lambda m: "#" + "".join(f"{round(a + (b - a) * amount):02X}" for a, b in zip(parts(m[0]), parts(colour)))
    return re.sub(r"#[0-9A-F]{6}\b", mix, svg)


def grey(svg):
    """Takes the colour out of a drawing."""
    light = lambda c: round(sum(int(c[i:i + 2], 16) * share for i, share in ((1, .3), (3, .59), (5, .11))))
    return re.sub(r"#[0-9A-F]{6}\b", lambda m: "#" + f"{light(m[0]):02X}" * 3, svg)


def inside(svg, prefix):
    """The content of a drawing, its names prefixed so that it can stand in another one."""
    return re.sub(r'(id="|url\(#|href="#)', lambda m: m[1] + prefix, re.search(r"<svg[^>]*>(.*)</svg>", svg, re.S)[1])


def cut(svg, part, box):
    """One part of a drawing, in its box: parts are the groups named part-NAME."""
    root = xml.fromstring(svg)
    for above in list(root.iter()):
        for one in [e for e in above if e.get("id", "").startswith("part-")]:
            one.attrib.pop("display", None)
            if one.get("id") != f"part-{part}":
                above.remove(one)
    root.attrib |= {"width": str(box[2]), "height": str(box[3]), "viewBox": " ".join(map(str, box))}
    return xml.tostring(root, encoding="unicode")
