"""What is said at the tables. "north|south": the south has its own words there."""

SPEAKERS = {  # sex and region: voice of the synthesiser, pitch, words a minute
    "M_HA": ("vi+m3", 42, 165), "M_HO": ("vi-vn-x-south+m3", 40, 165),
    "F_HA": ("vi+f2", 58, 170), "F_HO": ("vi-vn-x-south+f2", 56, 170)}

HELLO = "Xin chào cả nhà!|Chào cả nhà nha!"
TIENLEN = [  # A_..._002, then DA_..._001 and on
    HELLO,
    "Bỏ lượt.", "Qua lượt nhé.|Qua lượt nha.", "Nhường đấy.|Nhường đó.", "Mời đi tiếp.",
    "Lại bỏ lượt rồi.", "Đành chịu vậy.|Thôi chịu luôn.", "Bài xấu quá!|Bài dở quá!",
    "Về nhất!", "Tôi nhất rồi!|Tui nhất rồi!",
    "Ba đôi thông chặt hai!|Ba đôi thông chặt heo!", "Bốn đôi thông chặt hai!|Bốn đôi thông chặt heo!",
    "Ba đôi thông chặt hai con hai!|Ba đôi thông chặt hai con heo!", "Bốn đôi thông chặt hai con hai!|Bốn đôi thông chặt hai con heo!",
    "Ba đôi thông đè ba đôi thông!", "Bốn đôi thông đè ba đôi thông!", "Tứ quý đè tứ quý!",
    "Ba đôi thông chặt liên tiếp!", "Tứ quý đè ba đôi thông!", "Tứ quý chặt liên tiếp!", "Bốn đôi thông đè tứ quý!", "Bốn đôi thông chặt liên tiếp!",
    "Về nhì!", "Nhì cũng được.|Nhì cũng vui.",
    "Về ba!", "Suýt nữa thì bét.|Xém chút nữa là bét.",
    "Nhanh lên nào!|Lẹ lên nào!", "Hết giờ rồi kìa!",
    "Ôi, bị chặt rồi!|Trời, bị chặt rồi!", "Đau quá!", "Mất hai rồi!|Mất heo rồi!",
    "Chặt đau thế!|Chặt đau vậy!", "Không thể tin được!", "Thôi xong!|Thôi rồi!",
    "Tan nát rồi!", "Sạch túi mất thôi!|Sạch túi luôn!", "Cao thủ quá!",
    "Bị chặt mất rồi!|Bị chặt tiêu rồi!", "Cú chặt này đắt quá!|Cú chặt này mắc quá!", "Chặt gì mà ác thế!|Chặt gì mà ác vậy!",
    "Sảnh rồng!", "Sảnh rồng, tới trắng!", "Rồng đến rồi!|Rồng tới rồi!",
    "Năm đôi thông!", "Sảnh mười hai lá!", "Tứ quý hai!|Tứ quý heo!", "Sáu đôi!",
    "Thắng lớn rồi!", "Đại thắng!", "Thắng rồi!", "Tuyệt quá!",
    "Thua mất rồi.|Thua rồi.", "Ván sau gỡ nhé.|Ván sau gỡ nha.",
    "Bị tới trắng rồi!", "Xui quá!"]
SOLO = [  # DS_..._001 and on
    "Thắng rồi!", "Nhẹ nhàng thôi.", "Được đấy!|Được đó!",
    "Thắng đẹp!", "Hay quá!", "Thêm ván nữa nhé!|Thêm ván nữa nha!",
    "Thắng đậm rồi!", "Không ai cản được!",
    "Thắng khủng!", "Quá đỉnh!", "Vô địch!",
    "Thua chút thôi.", "Thua rồi, ván sau nhé.|Thua rồi, ván sau nha.",
    "Thua đậm rồi.", "Đau ví quá!|Đau túi quá!",
    "Trắng tay rồi!", "Thua nặng quá!",
    "Hết bài rồi!", "Về rồi nhé!|Tới rồi nha!", "Đếm lá đi nào!", "Lá cuối đây!|Lá cuối nè!"]

RANKS = {"2": "Hai", "3": "Ba", "4": "Bốn", "5": "Năm", "6": "Sáu", "7": "Bảy", "8": "Tám", "9": "Chín", "10": "Mười",
         "J": "Bồi", "Q": "Đầm", "K": "Già", "A": "Át|Xì"}
HANDS = ["Mậu thầu", "Một đôi", "Thú", "Sám cô", "Sảnh", "Thùng", "Cù lũ", "Tứ quý", "Thùng phá sảnh", "Thùng phá sảnh lớn"]

HOLDEM = {"ENTER": HELLO, "FOLD": "Úp bỏ.", "CALL": "Theo!", "CHECK": "Nhường.", "RAISE": "Thêm cược!", "ALLIN": "Tất tay!|Xả láng!",
          **{rank.rjust(2, "0") if rank in "23456789" else rank: f"{word}." for rank, word in RANKS.items()},
          **{name: f"{hand}!" for name, hand in zip("HIGH ONE TWO TRIPLE STR FLUSH FULL FOUR STF RTF".split(), HANDS)}}

XITO_BETS = {"DIE": "Úp bỏ.", "CHECK": "Nhường.", "BBING": "Cược!", "CALL": "Theo!", "HALF": "Tố một nửa!", "DDANG": "Tố gấp đôi!",
             "QUARTER": "Tố một phần tư!", "FULL": "Tố hết hũ!", "RACE": "Tố thêm!", "ALLIN": "Tất tay!|Xả láng!"}
XITO_HANDS = {**{f"TOP{rank}": f"{word}." for rank, word in RANKS.items()},
              **{name: f"{hand}!" for name, hand in zip("HIGHT PAIR1 PAIR2 TRIPLE STRAIGHT FLUSH FULLHOUSE POKER S_FLUSH RS_FLUSH".split(), HANDS)}}
FOLDERS = {"M_HA": "HanoiMan", "M_HO": "HochiMan", "F_HA": "HanoiWoman", "F_HO": "HochiWoman"}

MAUBINH = {
    "WLECOME": HELLO, "DRAW": "Hòa cả làng!|Huề cả làng!",
    "WIN": "Thắng rồi!", "WIN1": "Tuyệt quá!", "WIN2": "Bài đẹp quá!", "WIN3": "Ván này ngon!", "WIN4": "Thắng đậm rồi!",
    "LOSE": "Thua mất rồi.|Thua rồi.", "LOSE1": "Ván sau gỡ nhé.|Ván sau gỡ nha.",
    **{f"{rank}{end}_HIGHCARD": f"Mậu thầu {word.split('|')[0].lower()}, {said}" for rank, word in RANKS.items() if rank in "7 8 9 10 J Q K A"
       for end, said in (("WIN", "thắng!"), ("LOSE", "thua rồi."))},
    **{f"{rank}{end}_HIGHCARD1": f"{word.split('|')[0]} cao, {said}" for rank, word in RANKS.items() if rank in "JQKA"
       for end, said in (("WIN", "ăn rồi!"), ("LOSE", "tiếc quá."))},
    **{f"{end}_{name}": f"{hand}, {said}" for name, hand in zip("ONEPAIR TWOPAIR TRIPLE STRAIGH PLUSH FULLHOUSE FOURCARD ROTAL_STRAIGH_FLUSH".split(), HANDS[1:])
       for end, said in (("WIN", "thắng!"), ("LOSE", "vẫn thua."))},
    "3LINE_TRIPLE": "Sám chi cuối!", "2LINE_FULLHOUSE": "Cù lũ chi giữa!", "TWO_FOURCARD": "Hai tứ quý!", "RSFLUSH_FOURCARD": "Thùng phá sảnh và tứ quý!",
    "TWO_ROTAL_STRAIGH_FLUSH": "Hai thùng phá sảnh!", "MAUBINH": "Mậu binh!", "DRAGONSTRAIGH": "Sảnh rồng!", "THREE_FLUSH": "Ba thùng!",
    "THREE_STRAIGH": "Ba sảnh!", "SIXFAIR": "Lục phé bôn!"}


def lines():
    """Every spoken clip: name, text, speaker."""
    for who in SPEAKERS:
        sex, region = who.split("_")
        woman = "W" if sex == "F" else "M"
        said = [(f"A_{who}_002", TIENLEN[0]), (f"e_In_{region}_Voice_{woman}", HELLO)]
        said += [(f"DA_{who}_{number:03}", text) for number, text in enumerate(TIENLEN[1:], 1)]
        said += [(f"DS_{who}_{number:03}", text) for number, text in enumerate(SOLO, 1)]
        said += [(f"holdem/VS_{region}_{woman}_{name}", text) for name, text in HOLDEM.items()]
        said += [(f"XitoBet/Voice({FOLDERS[who]})/BET_{name}_{region}_{woman}", text) for name, text in XITO_BETS.items()]
        said += [(f"Jokbo/Voice({FOLDERS[who]})/{name}_{region}_{woman}", text) for name, text in XITO_HANDS.items()]
        said += [(f"maubinh/{woman}_{region}_{name}", text) for name, text in MAUBINH.items()]
        for name, text in said:
            yield name, text.split("|")[-1 if region == "HO" else 0], who
