"""The guides that the stand-in web server offers: for each game three columns of an example, a heading and a few lines.

    guides.py FOLDER      writes FOLDER/01.png ..."""
import functools
import pathlib
import sys
import tempfile

from PIL import Image

sys.dont_write_bytecode = True
from pack import draw  # first: through it the modules are found
from cards import SUITS, card
from make import SCALE
from svg import inside
from tables.sprites import sprites

WIDTH, HEIGHT, COLUMN = 768, 392, 256
GUIDES = {
    "01": [("3s 4c 5d 6h", "Đánh bộ", "Đánh lẻ, đôi, ba hoặc sảnh.|Người sau đánh bộ cùng loại|lớn hơn, hoặc bỏ lượt."),
           ("2s 2c 2d 2h", "Thứ tự", "3 nhỏ nhất, 2 lớn nhất.|Cùng số thì so chất:|bích, chuồn, rô, cơ."),
           ("9s 9c 9d 9h", "Chặt heo", "Tứ quý và ba đôi thông|chặt được quân 2.|Hết bài trước là thắng.")],
    "02": [("7s 8c 9d 10h", "Một đấu một", "Luật như Tiến Lên.|Mỗi người 13 lá,|ai hết bài trước thì thắng."),
           ("4c 8d Js Kh", "Đếm lá", "Người thua trả|một lần cược|cho mỗi lá còn lại."),
           ("3s 2d 2h", "Nhân thưởng", "Còn heo, còn hàng hoặc|chưa đánh được lá nào|thì tiền thua nhân lên.")],
    "03": [("As Kh", "Hai lá riêng", "Mỗi người nhận hai lá úp,|rồi lần lượt theo, tố|hoặc bỏ bài."),
           ("Qd Jc 10s 4h 7c", "Năm lá chung", "Lật ba lá, rồi thêm từng lá.|Sau mỗi lần lật|là một vòng cược."),
           ("As Kh Qd Jc 10s", "So bài", "Chọn năm lá tốt nhất|trong bảy lá.|Bài cao nhất thắng.")],
    "04": [("Ks 9d Kh", "Chọn lá ngửa", "Nhận bài và chọn|một lá để ngửa|cho cả bàn thấy."),
           ("Kh 5c 9s 2d", "Đặt cược", "Sau mỗi lá mới,|lần lượt theo, tố|hoặc úp bài."),
           ("Ks Kh Kc 9d 9s", "So bài", "Năm lá tốt nhất quyết định.|Bài cao nhất|thắng cả ván.")],
    "05": [("Qs Qh Qd 7c 7s", "Chi đầu", "Xếp 13 lá thành ba chi.|Chi đầu có năm lá|và phải mạnh nhất."),
           ("4c 5d 6h 7d 8s", "Chi giữa", "Năm lá, không được|mạnh hơn chi đầu.|Xếp sai là binh lủng."),
           ("As Ah 3c", "Chi cuối", "Ba lá, yếu nhất.|Mỗi chi được so|với từng người trong bàn.")],
    "07": [("3-5 5-1", "Nối quân", "Đặt quân có số chấm|trùng với một đầu|của dãy trên bàn."),
           ("6-6 2-4", "Hết nước đi", "Luật Draw: bốc thêm quân.|Luật Block: bỏ lượt|và chịu phạt."),
           ("0-1", "Về nhất", "Ai hết quân trước thì thắng.|Nếu cả bàn bị chặn,|người ít chấm nhất thắng.")],
}


@functools.cache
def bones():
    return dict(sprites())


def piece(name):
    """A card such as 10h, or a bone such as 3-5: its drawing, its width, and the step to the next one."""
    if "-" in name:
        return bones()[f"bone-{name}"], 96, 112
    return card(next(suit for suit in SUITS if suit[0] == name[-1]), name[:-1]), 142, 54


def example(names, prefix):
    pieces = [piece(name) for name in names.split()]
    _, width, step = pieces[0]
    left = -(width + step * (len(pieces) - 1)) / 2
    row = "".join(f'<g transform="translate({left + i * step})">{inside(svg, f"{prefix}{i}-")}</g>' for i, (svg, *_) in enumerate(pieces))
    return f'<g transform="translate(0 42) scale(.6)">{row}</g>'


def column(number, names, heading, lines):
    text = "".join(f'<text y="{264 + 28 * i}" font-size="16" fill="#F4F7FF">{line}</text>' for i, line in enumerate(lines.split("|")))
    return (f'<g transform="translate({COLUMN * number + COLUMN / 2})">'
            f'<rect x="-124" width="248" height="{HEIGHT}" rx="20" fill="#162A5C"/>'
            f'<rect x="-116" y="8" width="232" height="184" rx="14" fill="#14704C"/>{example(names, f"c{number}-")}'
            f'<g font-family="Noto Sans" font-weight="bold" text-anchor="middle" transform="translate(0 16)">'
            f'<text y="222" font-size="26" fill="#FFD25E">{heading}</text>{text}</g></g>')


def guides():
    for game, columns in GUIDES.items():
        content = "".join(column(number, *one) for number, one in enumerate(columns))
        yield game, f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{HEIGHT}">{content}</svg>'


if __name__ == "__main__":
    folder = pathlib.Path(sys.argv[1])
    folder.mkdir(parents=True, exist_ok=True)
    with tempfile.TemporaryDirectory() as drawn:
        for game, svg in guides():
            draw(game, (svg, SCALE), pathlib.Path(drawn)).resize((WIDTH, HEIGHT), Image.LANCZOS).save(folder / f"{game}.png")
