"""The glasshouse, where the lemon tree has a chair of its own. It has never borne a lemon: its buds are tied."""
from kit import box, inlay, paper, put, thread, together
from places.glasshouse import (DARK, GREEN, baskets, bench, leaf_fan, left_side, lemon_crown, morning_outside, near,
                               pot, shell, split_leaf, tied_bud, watering_can)
from things import words


def name_tag():
    """What stands on it is all that it has ever been told."""
    drawing = inlay(box(-4, -60, 8, 70), '#a87540') + paper(box(-56, -112, 112, 54), 'shiro', 'thin')
    return drawing + words.line(0, -75, 'レモン', 29, align='middle')


def tree():
    drawing = paper('-9,0! -7,-90 -5,-190! 9,-190! 10,-90 13,0!', '#5f3d2a', 'thin') + put(lemon_crown(), 0, -262, 1.12)
    for place in ((-118, -276, -34), (-20, -344, 6), (94, -308, 30), (-58, -198, -14), (62, -204, 18)):
        drawing += tied_bud(*place)
    return drawing


def seated():
    """It sits as a guest does; the seat is at (0, 0)."""
    back = thread('M-118 10V-150Q-118 -236 0 -236Q118 -236 118 -150V10M-118 -96H118', '#8a5a3a', 20)
    legs = thread('M-100 20L-112 214M100 20L112 214', '#8a5a3a', 22) + thread('M-106 130H106', '#8a5a3a', 12)
    seat = paper('-128,-12! 128,-12! 148,22! -148,22!', '#b98a55', 'sheet') + inlay(box(-148, 22, 296, 12), '#7a5a3a')
    drawing = together(back, 'thin') + together(legs, 'thin') + seat
    return drawing + put(pot(132, 104, '#b9643f', tree()), 0, 2) + put(name_tag(), -34, -82, 1, -5)


def by_day():
    drawing = morning_outside() + shell() + left_side(tied_bud) + baskets(tied_bud)
    drawing += put(split_leaf(210, 190, GREEN, DARK), 1130, 740, turn=24) + thread('1110,1010 1100,900 1130,740', DARK, 8)
    drawing += bench(1076, 1050, 220) + put(pot(120, 96, '#4d86a3', leaf_fan(5, 60, 120, 50, GREEN, DARK)), 1150, 1050)
    return drawing + put(seated(), 856, 1064) + put(watering_can(), 1060, 1400) + near()
