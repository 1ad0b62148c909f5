"""The names of Mậu Binh's hands: JB and the grade for a line, F_JSP and the grade for a hand that counts extra."""
import re

from PIL import ImageFont

from svg import read, swap

PAGES = ["JB|F_JSP|STFLUSH|FOURCARD|word-kill"]
FONT, SPACING, OUTLINE = ImageFont.truetype("NotoSerif-Bold.ttf", 56), 1.5, 10  # as in the drawing "word"

LINES = "Mậu thầu,Đôi,Thú,Sám,Sảnh,Sảnh,Thùng,Cù lũ,Tứ quý,Thùng phá sảnh,Thùng phá sảnh lớn".split(",")
EXTRAS = {**dict(enumerate(LINES)), 3: "Sám chi cuối", 7: "Cù lũ chi giữa",
          11: "Lục phé bôn", 12: "Ba sảnh", 13: "Ba thùng", 14: "Sảnh rồng", 15: "Rồng cuốn"}
PAIRS_OF_LINES = {"STFLUSH_3SET": "Hai thùng phá sảnh", "STFLUSH_FOURCARD": "Thùng phá sảnh + Tứ quý", "FOURCARD_2SET": "Hai tứ quý"}
ALL_KILLS = {"word-killed": "Sập hầm", "word-killed-by-all": "Sập làng", "word-kills": "Bắt sập hầm", "word-kills-all": "Bắt sập làng"}


def lettering(words):
    half = round((FONT.getlength(words) + SPACING * len(words)) / 2) + OUTLINE
    return re.sub(r'width="300"', f'width="{2 * half}"', swap(read("word"), {"Thắng": words, "-150 -48 300": f"{-half} -48 {2 * half}"}), 1)


def sprites():
    names = {**{f"JB{grade}": words for grade, words in enumerate(LINES)},
             **{f"F_JSP{grade}": words for grade, words in EXTRAS.items() if grade >= 3}, **PAIRS_OF_LINES, **ALL_KILLS}
    for name, words in names.items():
        yield name, lettering(words)
