"""The sprites that all screens share, and those of login and hub.

A file beside this one is a finished drawing. Where it stands for a family, it shows one
member; the tables below say in which colours, texts or parts the others differ."""
import re

import figures
import screens
from cards import cards, court_figures
from names import ALIASES
from svg import read, swap, tint

# ---- colours and states
BLUE = {"#FFE08C": "#6088DE", "#F8C244": "#3C60BA", "#ECA526": "#2A4890", "#9A5C08": "#0F1D46"}
GREY = {"#FFE08C": "#7E8DB0", "#F8C244": "#5A698F", "#ECA526": "#47557A", "#9A5C08": "#1C2642"}
RED = {"#FFE08C": "#F57A84", "#F8C244": "#DE3F50", "#ECA526": "#C02A3E", "#9A5C08": "#6A1020"}
JADE = {"#FFE9A8": "#B9F5D6", "#F7BE3C": "#3FC48D", "#D98F16": "#178A5E"}
SKY = {"#FFE9A8": "#CFE0FF", "#F7BE3C": "#6C97F0", "#D98F16": "#3257AE"}
SILVER = {"#FFF3C8": "#F2F6FF", "#F2B632": "#9FB2DA", "#9A5C08": "#40568E", "#8A5206": "#2C3F70", "#FFE9A8": "#DCE6FF"}
LOSE = {"#FFF6D0": "#FFFFFF", "#FFCB45": "#B4C4E6", "#E8930C": "#6F86B8", "#4A2300": "#0B1636"}
CHIPS = {  # value: side, side below, dark
    "1K": ("#58D0A0", "#148058", "#0A4A36"), "5K": ("#7FA6F2", "#3257AE", "#16295C"), "10K": ("#FFD768", "#CF8A14", "#7A4304"),
    "50K": ("#B99AF0", "#6A48B4", "#35206B"), "100K": ("#56617F", "#1E2740", "#0B1122")}
TILES = {  # light, middle, dark, lip
    "jade": ("#35B586", "#157353", "#0B4534", "#052B20"), "blue": ("#4A78D2", "#244694", "#142A5C", "#0A1838"),
    "violet": ("#7F6CD0", "#463690", "#291F60", "#170F3C"), "amber": ("#C98C3A", "#804F18", "#4C2D0B", "#2C1804"),
    "teal": ("#34A0B0", "#125E6C", "#093A46", "#042228"), "plum": ("#B4659E", "#702E5E", "#42183A", "#260A22"),
    "slate": ("#7488B4", "#3E5080", "#232F50", "#111A32")}
SLICES = {  # what stretches does so as nine slices; margins left, top, right, bottom
    "button": (30, 34, 30, 40), "panel": (60, 60, 60, 60), "tile": (28, 28, 28, 82), "row": (24, 24, 24, 24), "well": (24, 24, 24, 24),
    "input": (24, 24, 24, 24), "tab": (24, 24, 24, 24), "plate": (20, 20, 20, 20), "bar": (12, 12, 12, 12), "balloon": (64, 28, 28, 40),
    "hint-beside": (26, 14, 14, 16), "card-rim": (16, 16, 16, 16),
    "notice": (32, 32, 32, 36), "cover": (24, 24, 24, 24), "number": (16, 16, 16, 16), "thumb": (3, 5, 3, 5),
    "paper": (24, 24, 24, 24), "sale": (62, 16, 18, 26)}
FAMILIES = """card court-king court-queen court-jack card-back card-jackpot button round icons digit chip bar
    frame row tab toggle checkbox radio dot input flag tile
    notice mark balloon-side balloon-up balloon sale profile number burst mascot window-icon""".split()  # templates; every other file is one sprite
DENSITY = {r"light-|glow|burst-|card-shadow": .5, "bg-table": 1.25, r"halo|disc$|frame-|portrait-|win-|lose-|emblem-\w+-": 2}
PAGES = [r"bg-hub", r"bg-table", r"card-(?!figure|rim|5[5-8])", r"card-|portrait-|frame-|chip-|win-|lose-|face-|seat-|timer|burst-|key-", r"title-",
         r"light-|no-room|emblem-\w+$", r"emblem-|tile-|sale-|halo", r"mascot|logo|lantern"]
ICON = re.compile(r'<path id="([\w-]+)" transform="[^"]*" (d="[^"]*")/>')


def states(name, changes):
    """A button's four looks in one colour."""
    svg = swap(read(name), changes)
    yield "", svg
    yield "-over", tint(svg, "#FFFFFF", .16)
    yield "-down", tint(svg, "#000000", .1).replace('<g id="cap">', '<g id="cap" transform="translate(0 4)">')
    yield "-off", tint(swap(read(name), GREY), "#1B2748", .55)


def icons(colour, suffix=""):
    sheet = read("icons")
    fill = re.search(r"<defs>.*</defs>", sheet, re.S)[0]
    for name, path in ICON.findall(sheet):
        yield f"icon-{name}{suffix}", (f'<svg xmlns="http://www.w3.org/2000/svg" width="48" height="48" viewBox="0 0 48 48">'
                                       f'{fill}<path fill="{colour}" fill-rule="evenodd" {path}/></svg>')


def sprites():
    yield from cards()
    yield from court_figures()
    for name in ("button", "round"):
        for colour, changes in (("gold", {}), ("blue", BLUE), ("grey", GREY)):
            for state, svg in states(name, changes):
                yield f"{name}-{colour}{state}", svg
    for state, svg in states("button", RED):
        yield f"button-red{state}", svg
    yield from icons("url(#cream)")
    yield from icons("#4A2300", "-ink")
    for sign in "0123456789,.+-K":
        digit = read("digit").replace(">8<", f">{sign}<")
        if sign in ",.":
            digit = digit.replace('width="36" height="56" viewBox="-.5 0 36 56"', 'width="20" height="56" viewBox="7.5 0 20 56"')
        yield f"win-{sign}", digit
        yield f"lose-{sign}", swap(digit, LOSE)
    for colour, look in TILES.items():
        tile = swap(read("tile"), dict(zip(TILES["jade"], look)))
        yield f"tile-{colour}", tile
        yield f"tile-{colour}-plain", re.sub('<rect id="band".*?/>', "", tile)
    for value, (side, below, dark) in CHIPS.items():
        size = 20 if len(value) < 4 else 15
        yield f"chip-{value}", swap(read("chip"), {"#58D0A0": side, "#148058": below, "#0A4A36": dark,
                                                   ">1K<": f">{value}<", 'font-size="20"': f'font-size="{size}"'})
    for colour, changes in (("gold", {}), ("jade", JADE), ("sky", SKY)):
        yield f"bar-{colour}", re.sub('<rect id="track".*?/>', "", swap(read("bar"), changes))
    yield "bar-track", re.sub('<g id="filling">.*?</g>', "", read("bar"))
    yield "frame-gold", read("frame")
    yield "frame-silver", swap(read("frame"), SILVER)
    yield "row", read("row")
    yield "row-open", swap(read("row"), {"#2A4687": "#24648A", "#1E3569": "#1B4A72", "#9DBBFF": "#7FF0C4"})
    yield "plate-turn", swap(read("plate"), {"#8FB0F5": "#6FF0B8", "#1C3166": "#17624A", "#0B1636": "#0A2E2C"})
    yield "tab-on", read("tab")
    yield "tab-off", re.sub('<rect id="line".*?/>', "", tint(read("tab"), "#0E1B40", .6))
    yield "toggle-on", read("toggle")
    yield "toggle-off", swap(read("toggle"), {"#D9921A": "#16244C", "#FFCF57": "#2C4278", "translate(70 32)": "translate(26 32)"})
    for name in ("checkbox", "radio"):
        yield f"{name}-on", read(name)
        yield f"{name}-off", re.sub('<g id="mark">.*?</g>', "", read(name), flags=re.S)
    yield "dot-on", read("dot")
    yield "dot-off", swap(read("dot"), {"#FFF0BD": "#4A69B4", "#F2B632": "#2A4687"})
    yield "input", read("input")
    yield "input-focus", read("input").replace("#4A69B4", "#F2B632")
    yield "input-wrong", read("input").replace("#4A69B4", "#E5484D")
    for name, word in (("hot", "HOT"), ("new", "MỚI"), ("soon", "SẮP RA")):
        yield f"flag-{name}", read("flag").replace(">HOT<", f">{word}<")
    yield from figures.parts()
    yield from screens.sprites({name: path for name, path in ICON.findall(read("icons"))}, dict(states("round", BLUE)))
