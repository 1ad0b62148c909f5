#!/usr/bin/env python3
"""Draws all sprites and packs them into pages:  python3 pack.py FOLDER

Writes art-0.page, art-1.page, ... and the index art.txt, a line for each sprite:
    name page x y w h scale left top right bottom edge
x y w h are pixels of the page, scale is how many of them one canvas unit takes, the margins of the nine slices are
canvas units (0: the sprite does not stretch). The edge is "hard" where colour reaches the border, else "soft". The window's
icon is FOLDER/icon.png; players' photos for the stand-in servers go to FOLDER/photos. Drawings and pages are kept in FOLDER/drawn, so only changed ones are made again."""
import concurrent.futures
import hashlib
import json
import os
import pathlib
import re
import shutil
import struct
import subprocess
import sys

import lz4.block
from PIL import Image

sys.dont_write_bytecode = True
import make
import people  # of the kit
from svg import read

SIDE = 2048  # of a page, at most
EDGE = 4     # pixels around a sprite that repeat its border, so that smaller pictures of the page do not mix neighbours
STRIP = 64   # rows of a page that are packed together


class Broken(Exception):
    pass


def key_of(*content):
    return hashlib.sha1(" ".join(map(str, content)).encode()).hexdigest()


def draw(name, drawing, folder):
    """The drawing's picture; its file stays in the folder for the next time."""
    svg, scale = drawing
    size = re.search(r'<svg[^>]*? width="([\d.]+)" height="([\d.]+)"', svg)
    if not size:
        raise Broken(f"{name}: the drawing does not start with its width and height")
    w, h = (float(side) * scale for side in size.groups())
    if w % 1 or h % 1:
        raise Broken(f"{name}: width and height must be even numbers")
    file = folder / f"{key_of(scale, svg)}.png"
    if not file.exists():
        part = file.with_suffix(".part")
        run = subprocess.run(["rsvg-convert", "--zoom", str(scale), "--output", part], input=svg.encode(), capture_output=True)
        if run.returncode or run.stderr:
            raise Broken(f"{name}: {run.stderr.decode().strip() or 'cannot be drawn'}")
        part.rename(file)
    picture = Image.open(file).convert("RGBA")
    if picture.size != (w, h):
        raise Broken(f"{name}: drawn as {picture.size}, not as {(w, h)}")
    return picture


def place(sizes):
    """A place for each box, the higher ones first, as far up as it fits: {key: (page, x, y)}, and the size of each page."""
    places, pages, cells = {}, [], SIDE // EDGE
    for key, (w, h) in sorted(sizes.items(), key=lambda box: (-box[1][1], -box[1][0], box[0])):
        w, h = (-(-side // EDGE) + 2 for side in (w, h))
        for page, depths in enumerate([*pages, [0] * cells]):  # how far down each column of a page is taken
            y, x = min(((max(depths[x:x + w]), x) for x in range(cells - w + 1)), default=(cells, 0))
            if y + h <= cells:
                break
        else:
            raise Broken(f"{key}: larger than a page")
        pages[page:page + 1] = [depths]
        depths[x:x + w] = [y + h] * w
        places[key] = page, (x + 1) * EDGE, (y + 1) * EDGE
    return places, [(sum(d > 0 for d in depths) * EDGE, max(depths) * EDGE) for depths in pages]


def paste(page, picture, x, y):
    """Puts a picture on a page and repeats its border around it."""
    w, h = picture.size
    wide = Image.new("RGBA", (w + 2 * EDGE, h))
    wide.paste(picture, (EDGE, 0))
    for border, to in ((0, 0), (w - 1, w + EDGE)):
        wide.paste(picture.crop((border, 0, border + 1, h)).resize((EDGE, h)), (to, 0))
    page.paste(wide, (x - EDGE, y))
    for border, to in ((0, y - EDGE), (h - 1, y + h)):
        page.paste(wide.crop((0, border, w + 2 * EDGE, border + 1)).resize((w + 2 * EDGE, EDGE)), (x - EDGE, to))


def edge_of(picture):
    """The client smooths a hard one when the sprite is tilted."""
    alpha, (w, h) = picture.getchannel("A"), picture.size
    borders = (0, 0, w, 1), (0, h - 1, w, h), (0, 0, 1, h), (w - 1, 0, w, h)
    return "hard" if any(alpha.crop(border).getextrema()[1] > 127 for border in borders) else "soft"


def store(page, file):
    """As the graphics card takes it, since the client's start waits for it: width and height, then the page and its halves
    down to 1 x 1, colours multiplied with alpha, in strips of STRIP rows, each with its length and packed with LZ4."""
    with open(file, "wb") as out:
        out.write(struct.pack("<ii", *page.size))
        level = page.convert("RGBa")
        while True:
            w, h = level.size
            for y in range(0, h, STRIP):
                strip = lz4.block.compress(level.crop((0, y, w, min(h, y + STRIP))).tobytes(), "high_compression", store_size=False)
                out.write(struct.pack("<I", len(strip)) + strip)
            if (w, h) == (1, 1):
                break
            level = level.resize((max(1, w // 2), max(1, h // 2)), Image.Resampling.BOX)


def draw_all(drawings, folder):
    """The picture of each drawing, by its name."""
    with concurrent.futures.ThreadPoolExecutor(os.cpu_count()) as pool:
        jobs = {drawing: pool.submit(draw, name, drawing, folder) for drawing, name in {drawing: name for name, drawing in drawings.items()}.items()}
    faults = [str(job.exception()) for job in jobs.values() if job.exception()]
    if faults:
        raise Broken("\n".join(faults))
    return {name: jobs[drawing].result() for name, drawing in drawings.items()}


def pack_group(drawings, index):
    """Writes the pages of sprites that lie together beside their index, which says where each one is."""
    first = {}  # name of each drawing; alike ones share their pixels
    for name, drawing in drawings.items():
        first.setdefault(drawing, name)
    pictures = draw_all({name: drawing for drawing, name in first.items()}, index.parent)
    places, sizes = place({name: picture.size for name, picture in pictures.items()})
    pages = [Image.new("RGBA", size) for size in sizes]
    for name, (page, x, y) in places.items():
        paste(pages[page], pictures[name], x, y)
    with concurrent.futures.ThreadPoolExecutor(os.cpu_count()) as pool:
        list(pool.map(store, pages, [index.with_suffix(f".{number}") for number in range(len(pages))]))
    found = {name: [*places[name], *picture.size, edge_of(picture)] for name, picture in pictures.items()}
    index.write_text(json.dumps({name: found[first[drawing]] for name, drawing in drawings.items()}))


def pack(folder):
    drawn = folder / "drawn"
    drawn.mkdir(parents=True, exist_ok=True)
    groups, margins = make.everything()
    photos = {name: (svg, make.SCALE) for name, svg in people.photos()}
    kept = {key_of(scale, svg) for drawings in (*groups, photos) for svg, scale in drawings.values()}
    lines, pages = [], []
    for drawings in groups:
        index = drawn / f"{key_of(drawings, pathlib.Path(__file__).read_text())}.json"
        if not index.exists():
            pack_group(drawings, index)
        kept.add(index.stem)
        places = json.loads(index.read_text())
        lines += [" ".join(map(str, (name, len(pages) + page, *box, drawings[name][1], *margins[name], edge))) for name, (page, *box, edge) in places.items()]
        pages += [index.with_suffix(f".{number}") for number in sorted({page for page, *_ in places.values()})]
    for old in folder.glob("art-*.page"):
        old.unlink()
    for number, page in enumerate(pages):
        shutil.copyfile(page, folder / f"art-{number}.page")
    (folder / "photos").mkdir(exist_ok=True)
    for name, picture in draw_all(photos, drawn).items():
        picture.convert("RGB").save(folder / "photos" / f"{name}.png")
    draw("window-icon", (read("window-icon"), 1), drawn).save(folder / "icon.png")
    (folder / "art.txt").write_text("\n".join(sorted(lines)) + "\n")
    for old in drawn.iterdir():
        if old.stem not in kept:
            old.unlink()


if __name__ == "__main__":
    try:
        pack(pathlib.Path(sys.argv[1]))
    except (Broken, make.Clash) as fault:
        sys.exit(f"Art that cannot be packed:\n{fault}")
    except FileNotFoundError as fault:
        sys.exit(f"Art that is missing: {fault.filename}")
