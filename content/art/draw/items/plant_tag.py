"""A name tag from one of his pots: what he writes on it while he has no voice, and for snails."""
from kit import inlay, paper, put, thread
from things import words

NOTES = {
    'all-goros': ('ごろうたち',), 'goro': ('ごろう',),
    'no-voice': ('こえ、', 'でない'),
    'too-quiet': ('しずかだと、', '待ってる', 'みたいで'),
    'front': ('レモンが、', 'あの声の', 'ほうが', 'いいって'),
    'back': ('おれも', 'そう思うけど、', 'レモンには', '言わないで'),
}


def lying(drawing):
    return put(drawing, 20, 14, 1, 2)


def blank():
    """It was in the earth until now."""
    drawing = paper('0,0! 300,0! 300,420! 150,520! 0,420!', 'shiro', 'sheet')
    drawing += inlay('0,410! 300,410! 300,420! 150,520! 0,420!', '#a98a6c')
    return lying(drawing + thread('M18 18H282V396', 'kinari', 4))


def note(*rows):
    size = 62 if len(rows) < 3 else 48
    pitch = size * 1.36
    right = 150 + (len(rows) - 1) * pitch / 2
    return lying(''.join(words.column(right - number * pitch, 40 + size, row, size, 'sumi', 600, 1.1)
                         for number, row in enumerate(rows)))
