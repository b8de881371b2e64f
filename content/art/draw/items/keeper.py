"""What the keeper has in his hands, or at his ear: two keys, two ladles, a tube, a stamp, a bar."""
from kit import around, box, circle, disc, faint, inlay, inside, paper, polygon, put, thread, together
from people.shirube_seasons import WOOD, WOOD_LIGHT
from places.archive import NIGHT, throat
from stills.dry_width import cup
from things import words
from things.letters import addressed_letter, envelope


def key(length, bow):
    """It hangs from (0, 0)."""
    ring = paper(circle(0, bow, bow) + circle(0, bow, bow * .56), 'akari', 'sheet')
    bit, wide = length - bow * .3, bow * .34
    shape = (f'M{-wide} {bow * 1.9}H{wide}V{bit - bow * 1.5}H{bow * 1.1}V{bit - bow * 1.05}H{bow * .7}V{bit - bow * .7}'
             f'H{bow * 1.1}V{bit - bow * .1}H{wide}V{length}H{-wide}Z')
    drawing = paper(shape, 'akari', 'sheet') + inlay(box(-wide, bow * 1.9, wide * .7, length - bow * 1.9), 'hinote')
    return drawing + paper(box(-wide * 1.6, bow * 2.1, wide * 3.2, bow * .26), 'kohaku', 'thin') + ring


def two_keys():
    """The large one wears out his belt. The small one has never been used."""
    cord = together(thread('M250 -10C236 40 242 70 250 96', '#2f6d98', 13), 'thin')
    small = put(key(230, 34), 268, 148, 1, -19)
    ring = together(thread(circle(250, 134, 46), 'kohaku', 12), 'sheet')
    return cord + small + put(key(440, 62), 238, 158, 1, 9) + ring


def ladle():
    """It hangs from its hook, 400 long."""
    drawing = paper(box(-9, 0, 18, 330), WOOD, 'sheet') + inlay(box(-9, 0, 6, 330), WOOD_LIGHT)
    return drawing + disc(0, 16, 5, '#5b3324') + put(cup(), 0, 350, 1.16)


def two_ladles():
    """One nail, and from now on two of them."""
    wall = paper('6,0! 494,0! 500,590! 0,590!', 'shiro', 'sheet') + inlay('6,0! 494,0! 495,84! 5,84!', 'umi')
    joints = 'M8 84H492M8 210H492M8 336H492M8 462H492M160 84V210M340 84V210M250 210V336M90 336V462M410 336V462'
    wall += thread(joints + 'M250 462V590', '#dccfb4', 4)
    drawing = put(ladle(), 240, 124, 1, 10) + put(ladle(), 262, 124, 1, -11)
    drawing += disc(251, 136, 13, '#3b2a2a', 'thin') + disc(247, 132, 4, 'kasumi')
    drops = ''.join(disc(x, y, 6, 'nami', height=9) for x, y in ((172, 566), (338, 560)))
    return put(wall + drawing + drops, 20, 14)


# ---------------------------------------------------------------- the upper end of the speaking tube

def upper_mouth():
    """Nobody has shut its lid for seven years. It stands on the left, so that somebody on the right can look at it."""
    dark, brass, shine = NIGHT['brass']
    drawing = together(thread('M-20 660H60C92 660 104 646 104 616V480C104 440 108 424 122 404', dark, 30), 'thin')
    drawing += thread('M-20 660H60C92 660 104 646 104 616V480C104 440 108 424 122 404', brass, 21)
    drawing += thread('M98 610V480', shine, 5) + paper(box(80, 560, 48, 18) + box(30, 636, 18, 48), dark, 'thin')
    flower = ''
    for radius, fill, shadow in ((47, dark, 'sheet'), (43, brass, None)):
        petals = [throat(radius + (1.2, 0, -1.2, 0)[step % 4], step / 4) for step in range(20)]
        flower += paper(petals, fill, shadow)
    rays = ''.join(polygon(throat(12, ray - .26), throat(42, ray), throat(12, ray + .26)) for ray in range(5))
    flower += inlay(rays, shine) + disc(390, 548, 22, dark) + disc(391, 550, 17, '#1b1734')
    lid = disc(0, 0, 46, dark, 'thin') + disc(0, 0, 40, brass) + disc(0, 0, 7, dark)
    drawing += put(put(flower, -390, -548), 132, 344, 1.8) + thread('M172 404C192 418 202 432 202 446', dark, 8)
    return drawing + put(lid, 206, 486)


def entry(*rows):
    """A cutting from the register of visitors, 400 wide."""
    slip = paper('0,0! 400,6! 396,214! 4,208!', 'shiro', 'sheet')
    for y, (heading, text) in zip((74, 164), rows):
        slip += words.line(28, y, heading, 38, 'umi', 700) + words.line(196, y, text, 46, 'sumi', 600)
    return slip + thread('M16 98H384M16 186H384', 'nami', 3)


def nobody():
    """The same on each page, for years."""
    return put(entry(('来訪者', 'なし'), ('用件', 'なし')), 20, 18, 1, -2)


def settled(matter=''):
    """Whatever she came for, it is a regular matter now. But the stamp leans."""
    slip = entry(('用件', matter))
    mark = thread(box(-72, -72, 144, 144), 'beni', 10) + words.line(0, 41, '済', 114, 'beni', 700, 'middle')
    free = (318, 142, .78) if matter else (262, 108, 1)
    return put(slip + faint(put(mark, *free, -11), .88), 20, 18, 1, -2)


def shelf_gap():
    """One letter is missing, and it is always the first."""
    board, whole = NIGHT['board'], box(32, 0, 536, 320)
    inner = inlay(whole, NIGHT['hole']) + inlay(box(32, 0, 536, 16), '#070c22')
    inner += addressed_letter(516, 168, 2.4, 3, '#d8cdb2') + envelope(466, 178, 2.3, -4, 'kinari')
    inner += paper(box(20, 0, 150, 340), board, 'thin') + inlay(box(32, 0, 74, 320), NIGHT['cabinet'])
    inner += paper(box(106, 268, 480, 60), board, 'thin')
    return paper(whole, board, 'sheet') + inside(inner + paper(box(246, 282, 74, 24), 'kohaku', 'thin'), whole, 'shelf')


def shelf_tags(*tags):
    """Why these letters have reached nobody, on the board below them."""
    whole, x = box(0, 0, 600, 250), (610 - sum(36 * len(tag) + 60 for tag in tags)) / 2
    drawing = inlay(whole, NIGHT['hole']) + envelope(150, 112, 1.9, -4, 'kinari')
    drawing += addressed_letter(410, 106, 1.9, 3, '#d8cdb2')
    drawing += paper(box(0, 150, 600, 100), NIGHT['board'], 'thin')
    for tag in tags:
        wide = 36 * len(tag) + 40
        drawing += paper(box(x, 168, wide, 62), 'kohaku', 'thin')
        drawing += words.line(x + wide / 2, 211, tag, 34, align='middle')
        x += wide + 20
    return paper(whole, NIGHT['board'], 'sheet') + inside(drawing, whole, 'shelf')


# ---------------------------------------------------------------- what turns the lens when its wheel is broken

def two_bars():
    """One for each of them, from the beginning: both grips are wrapped, and only one is worn."""
    drawing = paper(box(10, 92, 580, 40), '#a8703c', 'sheet') + inlay(box(10, 92, 580, 12), '#d9a566')
    for x, wrapped in ((18, '#cdb58a'), (432, 'shiro')):
        drawing += paper(box(x, 84, 150, 56), wrapped, 'thin')
        drawing += thread(''.join(f'M{x + step} 138L{x + step + 16} 86' for step in range(14, 130, 28)), 'crease', 4)
    drawing += disc(300, 112, 92, '#8a5418', 'sheet') + disc(300, 112, 82, 'akari') + disc(300, 112, 52, '#8a5418')
    drawing += disc(300, 112, 44, 'kohaku') + disc(300, 112, 16, '#5b3324')
    return drawing + ''.join(disc(*around(300, 112, 67, turn), 7, '#8a5418') for turn in range(30, 390, 60))
