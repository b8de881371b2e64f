"""What lies before a harbour that is there already: a white boat, and the lanterns of a whole island."""
from kit import disc, inlay, paper, put, thread
from things import words
from things.letters import paper_boat
from things.lights import paper_lantern

LANTERNS = ((58, 560, .5), (118, 606, .62), (186, 566, .46), (244, 618, .7), (312, 572, .5), (372, 612, .62),
            (430, 564, .46), (486, 620, .7), (548, 574, .52), (590, 616, .58))


def white_boat():
    """It turns round once."""
    wake = thread('M40 470Q120 458 200 470M70 488Q140 478 190 488', 'shiro', 4, .7)
    return inlay('66,462! 214,462! 190,476 90,476', 'shiro', .35) + wake + put(paper_boat(0, 0), 140, 464, .62)


def lanterns():
    """Nobody in bed, and each held up as high as somebody's arm, on one pier."""
    drawing = inlay('M14 668H606V682H14Z' + ''.join(f'M{x} 680h12v46h-12Z' for x in range(60, 600, 92)), '#0a1029')
    for x, y, size in LANTERNS:
        drawing += inlay(f'M{x - 3} {y}H{x + 3}V670H{x - 3}Z', '#0a1029') + put(paper_lantern(0, 0, 1, -50), x, y, size)
    return drawing


def bottle(is_open=False):
    """It has just been taken out of the water. Whom the letter is for is all that one can read."""
    glass = '116,104! 184,104! 188,214 248,270 262,330 262,632 238,660! 62,660! 38,632 38,330 52,270 112,214'
    roll = paper('96,296! 204,296! 210,310 210,590 202,602! 98,602! 90,590 90,310', 'shiro', 'thin')
    roll += inlay('178,296! 204,296! 210,310 210,590 202,602! 178,602!', '#e2d3b4') + thread('M90 558H210', 'beni', 7)
    drawing = inlay(glass, '#a9cfd2', .5) + roll + words.column(134, 346, 'あなたへ', 50, 'sumi', 600, 1.16)
    drawing += inlay('56,300 74,280! 78,620! 60,620', '#ffffff', .5) + thread(f'{glass} 116,104!', '#e6f2ee', 6, .9)
    if not is_open:
        drawing += inlay('120,52! 180,52! 186,118! 114,118!', '#c98f4e')
        drawing += inlay('160,52! 180,52! 186,118! 164,118!', '#a8713f')
    weed = thread('250,250 214,222 180,236 120,214 92,238 60,300 84,350', '#2f6651', 13)
    spilt = ((206, 112, 30), (232, 146, 44)) if is_open else ()
    for x, y, long in ((40, 668, 24), (150, 672, 40), (252, 668, 18), *spilt):
        weed += thread(f'M{x} {y}V{y + long}', '#9cc4de', 6) + disc(x, y + long + 7, 8, '#9cc4de')
    return put(drawing + weed, 60, -10, 1, 0)
