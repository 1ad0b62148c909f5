"""Sprite families of the game tables. A drawing shows one member; the tables below say how the others differ."""
import re

from cards import cards, picture
from svg import grey, read, swap

FAMILIES = "bone bone-die lit puck stack tag tail pad rank banner word mission-heart verdict joker".split()
SLICES = {"lit": (36, 36, 36, 36), "rack": (20, 20, 20, 20), "tag": (20, 0, 20, 0), "pad": (20, 0, 20, 0), "band": (60, 8, 60, 8),
          "banner": (88, 0, 88, 0), "jackbar": (64, 0, 64, 0)}
DENSITY = {"card-bold-|card-tight-shadow": .5, "throw-.*-off": 1, "bg-table": 1.25, "word-(?!jackpot)|arena|mission-heart": 2}
WORDS_BY_TABLE = ["word-(straight-1|four-twos|pairs-)", "word-(result|line-|foul|maubinh)|tray",
                  "word-(high|pair|one-pair|two-pairs|three|triple|straight|flush|full|four|royal|draw)"]  # Tiến Lên, Mậu Binh, poker: no table loads another's
PAGES = [*(f"bg-table-{game}" for game in ("solo", "holdem", "xito", "maubinh", "domino")), "card-tight-(?!5[5-8])", "card-bold-", "bone-dark", "bone-|rack",
         "jack|word-jackpot|big-|arena", *WORDS_BY_TABLE, "stack-", "joker-", "face-|throw-"]

FELTS = {  # middle, half way, edge, step under the rim, lines; Tiến Lên keeps bg-table
    "solo": ("#3F78DC", "#20499E", "#0E2258", "#081438", "#A8C6FF"), "holdem": ("#7660CE", "#46339A", "#1F1554", "#130C38", "#C9BAFF"),
    "xito": ("#B0742C", "#764414", "#351A06", "#221003", "#FFD9A0"), "maubinh": ("#24A0B0", "#0F6878", "#06323E", "#032028", "#9AEAF4"),
    "domino": ("#6C8AC4", "#3C5590", "#1B2850", "#0E162E", "#C5D4F7")}
ROOM = r'<rect[^>]*url\(#room\)[^>]*/>'
FELT_LACKS = {"holdem": rf'<use href="#drum".*?/>|{ROOM}', "xito": ROOM}  # their room is apart; Hold'em's name stands in the middle
TONES = {  # light, middle, dark, lip. Gold raises, jade calls, blue checks, grey folds, red is all in
    "gold": ("#FFE08C", "#F8C244", "#ECA526", "#9A5C08"), "jade": ("#3FC48D", "#1C9466", "#14784F", "#073528"),
    "blue": ("#6C97F0", "#3C60BA", "#2A4890", "#0F1D46"), "grey": ("#7E8DB0", "#5A698F", "#47557A", "#1C2642"),
    "red": ("#F2686C", "#D8343C", "#B01E2C", "#5A0A16")}
SILKS = {"plum": ("#C85AA8", "#8E2C76", "#55164A", "#260A22"), "jade": ("#35B586", "#157353", "#0B4534", "#052B20"),
         "night": ("#3C60BA", "#1E3569", "#0E1C42", "#060C1E")}
STACKS = {  # by the worth of a chip: light, middle, dark
    "1": ("#C5D2EC", "#8496C0", "#3C4A72"), "10": ("#6ADCE8", "#1A8C9E", "#0A4450"), "100": ("#F59CCB", "#B4488A", "#5A1A44"),
    "1K": ("#58D0A0", "#148058", "#0A4A36"), "10K": ("#FFD768", "#CF8A14", "#7A4304"), "100K": ("#56617F", "#1E2740", "#0B1122"),
    "1M": ("#7FA6F2", "#3257AE", "#16295C"), "10M": ("#B99AF0", "#6A48B4", "#35206B"), "100M": ("#FFA868", "#D8601C", "#702A06")}
MEDALS = {  # metal (three), hollow (two), edge, ink, cloth (two)
    1: "#FFF3C8 #F7BE3C #C47F10 #E0A024 #FFDE7A #7A4304 #4A2300 #14704C #3FC48D", 2: "#FFFFFF #C5D2EC #7F93C0 #A4B5D8 #EEF3FF #3C4E80 #1B2547 #2A4890 #6088DE",
    3: "#FFDDBC #DC9058 #9A5426 #C4763C #F5BA88 #5E2C0C #3C1802 #55164A #B4659E", 4: "#9AA8C8 #5A698F #38446A #2A3556 #47557A #141C36 #F4F7FF #1C2642 #5A698F"}
PIPS = ("", "4", "26", "246", "0268", "02468", "023568")  # places in a grid of three by three
DARK_BONE = {"#A08A58": "#060C1E", "#FFFDF2": "#6A7AA8", "#D6C497": "#141C36", "#FFFEF8": "#34406A", "#F4EACE": "#1A2342",
             "#3A4878": "#FFFFFF", "#0E1530": "#EFE3C4", "#FFFFFF": "#56659A"}
WORDS = {
    "win": "Thắng", "draw": "Hòa", "result": "Kết quả", "line-1": "Chi 1", "line-2": "Chi 2", "line-3": "Chi 3", "foul": "Binh lủng",
    "maubinh": "Mậu Binh", "domino": "Domino", "arena": "Đấu trường", "jackpot": "JACKPOT",
    "high": "Mậu thầu", "pair": "Đôi", "two-pairs": "Thú", "three": "Sám", "straight": "Sảnh", "flush": "Thùng", "full": "Cù lũ", "four": "Tứ quý",
    "one-pair": "Một đôi", "triple": "Sám cô", "straight-flush": "Sảnh đồng chất", "royal": "Thùng phá sảnh lớn",
    "straight-12": "Sảnh 12 lá", "straight-13": "Sảnh rồng", "four-twos": "Tứ quý heo", "pairs-5": "5 đôi thông", "pairs-6": "6 đôi"}
CORNERS = {  # other faces of the cards: size, baseline and middle of the rank, how narrow it and the 10 are, place of the suit
    "tight": (56, 52, 22, .82, .58, "translate(6.5 62) scale(.31)"), "bold": (92, 76, 62, 1.08, .96, "translate(25 85) scale(.74)")}
BLUE_JOKER = {"#FF7A70": "#7FB0FF", "#E03440": "#3C6CE0", "#9A1228": "#1E3590"}


def recolour(name, looks):
    """A drawing in each look of a table; the first look is the one that it is drawn in."""
    first = next(iter(looks.values()))
    for key, look in looks.items():
        yield key, swap(read(name), dict(zip(first, look)))


def fill(svg, content):
    return re.sub(r"<!-- (pips|chips) -->.*<!-- end -->", content, svg)


def without(svg, *groups):
    return re.sub(rf'<g id="({"|".join(groups)})".*?</g>', "", svg, flags=re.S)


def sized(svg, w, h):
    return re.sub(r'width="\d+" height="\d+"', f'width="{w}" height="{h}"', svg, 1)


def pips(count, x, y, across, down):
    return "".join(f'<use href="#pip" x="{x + (int(p) % 3 - 1) * across}" y="{y + (int(p) // 3 - 1) * down}"/>' for p in PIPS[count])


def faces():
    """The cards again: tight for rows that show 40 of a card's width, bold for cards less than 60 wide."""
    for name, svg in cards():
        number = int(name[5:])
        if number == 53:
            continue
        rank = re.search(r">(\w+)</text>", svg)[1]
        for face, (size, line, middle, narrow, ten, suit) in CORNERS.items():
            short = {"J": .8, "Q": .86}.get(rank, 1)  # their tails would touch the suit
            wide = ten if rank == "10" else narrow * (.86 if rank in "QKA" and face == "tight" else 1)
            left = middle - size * wide * {"A": .75, "K": .73, "Q": .79, "J": .3, "10": 1.14}.get(rank, .56) / 2
            corner = (f'<text transform="translate({left:.1f} {line - size * .72 * (1 - short):.1f}) scale({wide:.2f} {short})" '
                      f'font-family="Noto Serif" font-weight="700" font-size="{size}">{rank}</text><use href="#suit" transform="{suit}"/>')
            drawn = re.sub(r"(<!-- corner -->\s*<g[^>]*>).*?(</g>)", rf"\1{corner}\2", svg, flags=re.S)
            yield f"card-{face}-{number}", picture(drawn, "") if face == "bold" else drawn


def sprites():
    yield from faces()
    for face in CORNERS:  # on the page of its faces: a whole hand is then drawn in one call
        yield f"card-{face}-shadow", read("card-shadow")
    for game, (middle, half, edge, step, lines) in FELTS.items():
        felt = swap(read("bg-table"), {"#2B9C6B": middle, "#14704C": half, "#073528": edge, "#04241B": step, "#7FE0B2": lines, "#8FF0C2": lines})
        yield f"bg-table-{game}", re.sub(FELT_LACKS[game], "", felt) if game in FELT_LACKS else felt
    for up in range(7):
        yield f"bone-die-{up}", fill(read("bone-die"), pips(up, 40, 36, 16, 16))
        for down in range(7):
            bone = fill(read("bone"), pips(up, 48, 46, 23, 24) + pips(down, 48, 135, 23, 24))
            yield f"bone-{up}-{down}", bone
            yield f"bone-dark-{up}-{down}", swap(bone, DARK_BONE)
    bust = read("mascot").replace('<g id="part-hand"', '<g display="none"')
    yield "dealer", re.sub(r'viewBox="[^"]*"', 'viewBox="55 45 310 330"', sized(bust, 124, 132), 1)
    for tone, (light, deep) in {"gold": ("#FFF0BD", "#F8B830"), "red": ("#FFB0B0", "#E5484D")}.items():
        yield f"timer-{tone}", swap(read("timer"), {"#C9FFE2": light, "#35C98C": deep})
    yield "small-pot", sized(read("jackpot-pot"), 60, 60)  # always in sight, so not on the dragons' page
    yield "band-lose", read("band").replace("#F8C244", "#7F8FB5")
    yield "lit-gold", read("lit")
    yield "lit-jade", swap(read("lit"), {"#FFC83C": "#35E09A", "#FFF0BD": "#C9FFE2"})
    yield "puck-dealer", read("puck")
    for worth, look in STACKS.items():
        stack = swap(read("stack"), dict(zip(STACKS["1K"], look)))
        for count in range(1, 11):
            yield f"stack-{worth}-{count}", fill(stack, "".join(f'<use href="#{("one", "other")[i % 2]}" y="{76 - 6 * i}"/>' for i in range(count)))
    for tone, tag in recolour("tag", TONES):
        yield f"tag-{tone}", tag
        yield f"tail-{tone}", read("tail").replace("#ECA526", TONES[tone][2])
        yield f"pad-{tone}", read("pad").replace("#F8C244", TONES[tone][tone == "gold"])
    yield "pad-loss", swap(read("pad"), {"#060C1E": "#F4F7FF", "#162A5C": "#B7C5E8", "#F8C244": TONES["red"][1]})
    for silk, banner in recolour("banner", SILKS):
        yield f"banner-{silk}", banner
    for place, medal in recolour("rank", {place: look.split() for place, look in MEDALS.items()}):
        medal = medal.replace(">1<", f">{place}<")
        if place == 4:
            medal = medal.replace('y="72.5" fill="#9AA8C8"', 'y="73" fill="#141C36"')
        yield f"rank-{place}", without(medal, *{1: ["none"], 2: ["crown"]}.get(place, ["crown", "laurel"]))
    for name, words in WORDS.items():
        w, k = 2 * round(16 + len(words) * (20 if words.isupper() else 18)), 2 if name == "jackpot" else 1
        yield f"word-{name}", sized(swap(read("word"), {"Thắng": words, "-150 -48 300": f"{-w // 2} -48 {w}"}), w * k, 96 * k)
    for sign in "0123456789,.x":
        yield f"big-{sign}", sized(read("digit").replace(">8<", ">×<" if sign == "x" else f">{sign}<"), 56, 88)
    for times in range(1, 5):
        yield f"mission-heart-{times}", read("mission-heart").replace("×2", f"×{times}" * (times > 1))
    for thing in "champagne crown dog firework flower gun heart paint water".split():  # those that a profile offers
        yield f"throw-{thing}-off", grey(read(f"throw-{thing}"))
    yield "verdict-right", read("verdict")
    yield "verdict-wrong", swap(read("verdict"), {"#4FD6A0": "#F2686C", "#14805A": "#B01E2C", "M17 29L25 37L39 20": "M19 19L37 37M37 19L19 37"})
    moods = ("idle", "happy", "thanks")
    for colour, changes in (("red", {}), ("blue", BLUE_JOKER)):
        for mood in moods:
            joker = without(read("joker"), *(f"{other}-{part}" for other in moods if other != mood for part in ("face", "arms")))
            yield f"joker-{colour}-{mood}", swap(joker, {' display="none"': "", **changes})
