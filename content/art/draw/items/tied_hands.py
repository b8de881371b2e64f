"""He has asked for it: hemp from the potting bench, and a bow that he could undo himself."""
from kit import flat, inlay, paper, put, thread
from people.fuki import JACKET, JACKET_DARK, JACKET_LIGHT
from people.person import GLOVE, glove_resting
from stills.bow_shadow import HEMP, HEMP_DARK, bow


def arm(cloth, shade):
    """It comes from the lower left; the wrist is at (0, 0)."""
    drawing = paper('10,-44! 14,44! -34,70 -70,126! -150,66! -70,-22', GLOVE, 'thin')
    drawing += thread('-12,-38 -4,4 -8,54', 'kohaku', 3.4)
    drawing += paper('-116,24! -200,84 -206,236! -50,236! -36,112!', cloth, 'sheet')
    drawing += inlay('-204,170 -206,236! -50,236! -36,112! -90,170', shade)
    return drawing + paper('-130,22! -106,8! -24,108! -48,132!', JACKET_LIGHT, 'thin')


def tied():
    hands = glove_resting('translate(386 186) rotate(-3) scale(-1.64 1.64)')
    hands += glove_resting('translate(214 214) rotate(3) scale(1.64)')
    hands += put(arm(JACKET_DARK, '#2f5240'), 392, 190, mirror=True) + put(arm(JACKET, JACKET_DARK), 208, 212)
    ropes = ''
    for x in (280, 301, 322):
        ropes += thread(f'{x},126 {x + 8},200 {x},272', HEMP_DARK, 15)
        ropes += thread(f'{x - 3},126 {x + 5},200 {x - 3},272', HEMP, 11)
    return flat(hands + ropes) + put(bow(HEMP, 'thin'), 303, 200, .74, -6)
