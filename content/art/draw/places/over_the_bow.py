"""The storm as she sees it who sits in the postman's boat: she looks ahead, past him."""
from kit import box, glow, inlay, inside, paper, put, thread
from things.letters import envelope

# The stem is at (0, 0); who sits in the boat sees it open towards her.
RIM = ('0,-26! 26,10 84,70 176,150 258,250 316,380 346,560 352,1000! '
       '-352,1000! -346,560 -316,380 -258,250 -176,150 -84,70 -26,10')
HOLD = ('0,12! 22,38 76,88 158,164 236,262 290,390 318,566 324,1000! '
        '-324,1000! -318,566 -290,390 -236,262 -158,164 -76,88 -22,38')
FLOOR = '0,190! 50,230 110,300 160,420 184,600 190,1000! -190,1000! -184,600 -160,420 -110,300 -50,230'
LAMP = (-52, -76)


def planks():
    """The lamp at the bow lights the nearest of them."""
    drawing = inlay(HOLD, '#4a3333')
    for side in (-1, 1):
        for reach, rise in ((.92, 30), (.82, 72), (.72, 118)):
            drawing += thread([(0, 24 + rise * 1.1), (side * 70 * reach, 92 + rise), (side * 230 * reach, 266 + rise),
                               (side * 312 * reach, 570 + rise), (side * 320 * reach, 1000)], '#6b4836', 4)
    drawing += inlay(FLOOR, '#33262e')
    for x in (-110, -38, 38, 110):
        drawing += thread([(x * .2, 200), (x, 420), (x * 1.2, 1000)], '#4a3333', 4)
    return drawing + glow(*LAMP, 460, 'hinote', 1.5)


def letters():
    """They keep dry behind the foremost seat."""
    drawing = envelope(-48, 128, 1.02, -12, 'kasumi') + envelope(46, 130, 1.02, 10) + envelope(-2, 138, 1.1, -2, 'kinari')
    drawing += paper('-190,152! 190,152! 216,198! -216,198!', '#8f6540', 'sheet')
    return drawing + inlay('-190,152! 190,152! 195,161! -195,161!', '#c99a62')


def lantern():
    """It hangs from a hook at the stem."""
    drawing = thread('M0 -8V-120C0 -152 -52 -152 -52 -124V-112', '#7a4d2c', 8)
    drawing += paper('-72,-98! -62,-112! -42,-112! -32,-98!', 'sumi', 'thin')
    drawing += paper(box(-70, -98, 36, 48), 'hinote', 'thin') + inlay(box(-59, -90, 14, 34), '#fffbe8')
    return drawing + inlay(box(-74, -50, 44, 9), 'sumi')


def bow():
    rim = paper(RIM, '#a9a193', 'deep') + inside(glow(*LAMP, 460, 'hinote', 2.2), RIM, 'lit-rim')
    return glow(*LAMP, 150, 'akari', 1.3) + rim + inside(planks() + letters(), HOLD, 'hold') + lantern()


def from_the_stern(sea):
    return sea(aboard=put(bow(), 548, 806, 1, -5))
