#!/usr/bin/env python3
"""Checks the story scripts and their two tables: python3 check.py [-v]"""
import csv, itertools, re, sys
from pathlib import Path

HERE = Path(__file__).parent
FACES = {"Base", "smile", "sad", "surprised", "angry"}
FIGURES = {"shirube": FACES, "toki": FACES, "fuki": FACES, "postman": {"Base"}}
PLACES = set("archive_night archive_day harbour_dawn lamp_room clock_workshop glasshouse storm_sea".split())
STILLS = set(re.findall(r"^\d+", (HERE.parent / "tables/m_still.csv").read_text("utf-8"), re.M))
MUSIC = set("bgm_night bgm_tide bgm_gears bgm_garden bgm_storm bgm_system_001 bgm_title_001".split())
SOUNDS = set("se_page_turn se_letter_open se_loop_sea se_loop_rain se_loop_clockwork".split())
KINDS = set("tutorial prologue prologue-summer prologue-winter main ending-bad ending-normal ending-happy normal law chaos".split())

LINE, LINES, ANSWER, NAME = 15, 2, 13, 6  # signs a line, lines a message, signs an answer, signs of {user}
TEXT = (60, 150)                          # lines of story text in a script
UNNAMED = ("tutorial_1", "tutorial_2")    # played before the name is entered
BAD_BELOW, HAPPY_KEYS = 30, 3             # below this a bad ending; keys that a happy one needs
NOT_FIRST = "、。，．」』）！？…ー・～っゃゅょッャュョぁぃぅぇぉァィゥェォ"

# tag: (needed attributes, optional attributes)
TAGS = {name: (set(need.split()), set(may.split())) for name, need, may in [
    ("ip_set", "name", ""), ("scene", "", ""), ("p", "", ""), ("cm", "", ""), ("wait", "time", ""),
    ("message", "val", "size"), ("name_plate", "val", "type"), ("skip_stop", "", ""),
    ("messageframe_show", "", "time next"), ("messageframe_hide", "", "time next"),
    ("dialog_load", "target val", ""), ("dialog_show", "", ""), ("jump", "target", ""), ("if", "target", ""),
    ("screen_show", "", "time next color"), ("screen_hide", "", "time next"),
    ("overlay", "val", "color time next"), ("camera_shake", "", ""),
    ("bg_load", "name storage", ""), ("bg_show", "name", "time next"), ("bg_hide", "name", "time next"),
    ("still_load", "name storage", ""), ("still_show", "name", "time next"), ("still_hide", "name", "time next"),
    ("persona_load", "name storage", ""), ("persona_show", "name pos", "face active time next"),
    ("persona_hide", "name", "time next"), ("persona_face", "name type", ""), ("persona_on", "name", ""),
    ("persona_active", "name on off", ""),
    ("bgm_play", "storage", ""), ("bgm_stop", "", "time"), ("se_play", "storage", "type"), ("se_stop", "", "")]}
RECORDED = re.compile(r"(name_plate|cm|er|if)$|(message|persona_|still_|bg_|bgm_|se_|camera_|screen_|dialog_|overlay)")


def signs(text):
    return len(re.sub(r"\{([^{}:]+):[^{}:]+\}", r"\1", text.replace("{user}", "＠" * NAME)))


class Script:
    def __init__(self, path):
        self.name, self.problems, self.answers, self.tags = path.stem, [], {}, []
        self.lines = self.messages = 0
        text = path.read_bytes().decode("utf-8")
        if "\r" in text:
            self.problem(0, "carriage returns")
        for number, line in enumerate(text.split("\n"), 1):
            if line.startswith("*"):
                if not re.fullmatch(r"\*(q[1-9]-(a[1-4]|end)|if1-(t[1-4]|end))", line):
                    self.problem(number, f"odd label {line}")
                self.tags.append((number, "target", {"name": line}))
            elif line.strip() and not line.startswith(";"):
                if not re.fullmatch(r"(\[[^\[\]]+\])+", line):
                    self.problem(number, "text outside brackets, or a bracket left open")
                for tag in re.findall(r"\[([^\[\]]+)\]", line):
                    self.tags.append((number, *self.parse(number, tag)))
        self.run()
        self.check_names()

    def problem(self, number, text):
        self.problems.append(f"{self.name}:{number}: {text}")

    def parse(self, number, tag):
        name, *words = tag.split(" ")
        if any("=" not in w for w in words):
            self.problem(number, f"a blank in a value or a doubled blank: [{tag}]")
        attrs = dict(w.split("=", 1) for w in words if "=" in w)
        if name not in TAGS:
            self.problem(number, f"unknown tag {name}")
        else:
            need, may = TAGS[name]
            if need - attrs.keys() or attrs.keys() - need - may:
                self.problem(number, f"attributes of [{tag}]: needs {sorted(need)}, may have {sorted(may)}")
        return name, attrs

    def check_names(self):
        names = {a["name"] for _, t, a in self.tags if t in ("persona_load", "bg_load", "still_load")} | {"messageframe", "camera"}
        for a, b in itertools.permutations(names, 2):
            if a in b:
                self.problem(0, f"name {a} is part of {b}")

    def check_text(self, number, text):
        rows = text.split("¥n")
        self.messages += 1
        self.lines += len(rows)
        if len(rows) > LINES:
            self.problem(number, f"{len(rows)} lines in one message")
        for row in rows:
            if not 0 < signs(row) <= LINE:
                self.problem(number, f"{signs(row)} signs in a line: {row}")
            if row[:1] in NOT_FIRST:
                self.problem(number, f"a line can't begin so: {row}")
        bare = re.sub(r"\{user\}|\{[^{}:]+:[^{}:]+\}", "", text.replace("¥n", ""))
        if re.search(r"[!-~\s¥]", bare):
            self.problem(number, f"half-width signs, a blank or a broken mark: {text}")
        if text.count("「") != text.count("」") or text.count("『") != text.count("』"):
            self.problem(number, f"quotation marks: {text}")

    def run(self):
        """Walks the tags in order and keeps what the screen shows; every branch starts from the same screen."""
        tags, loaded, shown, place, still = self.tags, {}, {}, None, None
        frame, fresh, options, before, after = False, True, [], None, None
        labels = [a["name"] for _, t, a in tags if t == "target"]
        for label in {l for l in labels if labels.count(l) > 1}:
            self.problem(0, f"label {label} twice")
        if [t for _, t, _ in tags].count("ip_set") != 1:
            self.problem(0, "ip_set must stand there once")
        if not tags or tags[-1][1] != "scene" or sum(t == "scene" for _, t, _ in tags) != 1:
            self.problem(0, "the script must end with its only [scene]")
        need, question, branches = set(), 0, {}
        seen_ip = False
        for i, (number, tag, a) in enumerate(tags):
            bad = lambda text: self.problem(number, text)
            name = a.get("name")
            seen_ip |= tag == "ip_set"
            if RECORDED.match(tag) and not seen_ip:
                bad(f"{tag} before ip_set")
            if tag == "target":
                if tags[i - 1][1] not in ("jump", "dialog_show", "if"):
                    bad(f"nothing reads past the label {name}: the lines before it need a [jump]")
                if name not in need:
                    bad(f"nobody jumps to {name}")
                if name.endswith("-end"):
                    shown, place, still = after or (shown, place, still)
                    after = None
                else:
                    shown, place, still = dict(before[0]), before[1], before[2]
            elif tag == "jump":
                need.add(a["target"])
                if a["target"] not in labels:
                    bad(f"no label {a['target']}")
                now = (shown, place, still)
                if after and (set(after[0]), *after[1:]) != (set(now[0]), *now[1:]):
                    bad("this branch ends with another picture than the one before it")
                after = now
            elif tag == "if":
                targets = a["target"].split(",")
                need.update(targets)
                if targets != [l for l in labels if l.startswith("*if1-t")] or len(targets) < 2:
                    bad("an if needs its branches *if1-t1, *if1-t2 ... in order, and there can be one if")
                before = (shown, place, still)
            elif tag == "dialog_load":
                options.append(a["target"])
                if signs(a["val"]) > ANSWER:
                    bad(f"{signs(a['val'])} signs in an answer: {a['val']}")
            elif tag == "dialog_show":
                question += 1
                if options != [f"*q{question}-a{k + 1}" for k in range(len(options))] or not 2 <= len(options) <= 4:
                    bad(f"question {question} has the answers {options}")
                if [l for l in labels if l.startswith(f"*q{question}-a")] != options:
                    bad(f"question {question}: answers and blocks don't match")
                texts = [t["val"] for _, k, t in tags[i - len(options):i] if k == "dialog_load"]
                self.answers[question], options, before = texts, [], (shown, place, still)
                need.update(f"*q{question}-a{k + 1}" for k in range(len(texts)))
            elif tag in ("persona_load", "bg_load", "still_load"):
                known = {"persona_load": FIGURES, "bg_load": PLACES, "still_load": STILLS}[tag]
                if a["storage"] not in known:
                    bad(f"{a['storage']} does not exist")
                loaded[name] = a["storage"], tag
            elif tag in ("bg_show", "still_show", "persona_show"):
                if loaded.get(name, ("", ""))[1] != tag.replace("show", "load"):
                    bad(f"{name} is shown before it is loaded")
                if tag == "bg_show":
                    if place:
                        bad(f"{name} is shown while {place} is still there")
                    place = name
                elif tag == "still_show":
                    if shown:
                        bad(f"figures stand in front of the still: {', '.join(shown)}")
                    still = name
                else:
                    if name in shown:
                        bad(f"{name} is there already")
                    if still or not place:
                        bad(f"{name} stands nowhere")
                    shown[name] = a["pos"]
                    if len(shown) > 2 or len(set(shown.values())) < len(shown) or (len(shown) == 2 and "front" in shown.values()):
                        bad(f"figures in each other's way: {shown}")
                    self.check_face(number, loaded, name, a.get("face", "Base"))
            elif tag in ("bg_hide", "still_hide", "persona_hide"):
                if name not in shown and name not in (place, still):
                    bad(f"{name} is not there")
                shown.pop(name, None)
                place, still = (None if name == place else place), (None if name == still else still)
            elif tag in ("persona_face", "persona_on", "persona_active"):
                for one in name.split(","):
                    if one not in shown:
                        bad(f"{tag}: {one} is not there")
                if tag == "persona_face":
                    self.check_face(number, loaded, name, a["type"])
            elif tag == "messageframe_show":
                frame = True
            elif tag == "messageframe_hide":
                frame = False
            elif tag == "message":
                if not frame:
                    bad("a message without its window")
                if not fresh:
                    bad("two messages without [cm] between them")
                fresh = False
                if tags[i + 1][1] != "p":
                    bad("a message without [p]")
                self.check_text(number, a["val"])
            elif tag == "cm":
                fresh = True
            elif tag == "bgm_play" and a["storage"] not in MUSIC or tag == "se_play" and a["storage"] not in SOUNDS:
                bad(f"{a['storage']} does not exist")
            elif tag == "se_play" and ("_loop_" in a["storage"]) != (a.get("type") == "1"):
                bad("loops need type=1, other sounds must not have it")
        if question and any(t == "if" for _, t, _ in tags):
            self.problem(0, "the server drops the questions of a script with an if")
        if self.name in UNNAMED and any("user" in a.get("val", "") for _, _, a in tags):
            self.problem(0, "the player has no name yet")
        if question > 9:
            self.problem(0, f"{question} questions")

    def check_face(self, number, loaded, name, face):
        if face not in FIGURES.get(loaded.get(name, ("",))[0], ()):
            self.problem(number, f"{name} has no face {face}")


def table(name):
    with open(HERE / name, encoding="utf-8", newline="") as f:
        return list(csv.DictReader(f))


def main():
    scripts = {p.stem: Script(p) for p in sorted((HERE / "scripts").glob("*.txt"))}
    problems = [p for s in scripts.values() for p in s.problems]
    stories, choices = table("stories.csv"), table("choices.csv")
    if sorted(r["file"] for r in stories) != sorted(scripts):
        problems.append("stories.csv and scripts/ don't hold the same names")
    for r in stories:
        if r["kind"] not in KINDS or not r["title"] or not r["description"]:
            problems.append(f"stories.csv: {r}")
        if r["file"] in scripts and not TEXT[0] <= scripts[r["file"]].lines <= TEXT[1]:
            problems.append(f"{r['file']}: {scripts[r['file']].lines} lines of text")
    kind = {r["file"]: r["kind"] for r in stories}
    rows = {}
    for r in choices:
        rows.setdefault((r["file"], int(r["question"])), []).append(r)
        partner = kind.get(r["file"]) in ("normal", "law", "chaos")
        if not re.fullmatch(r"[LC]\d+" if partner else r"-?\d+", r["likeability"]) or r["key"] not in ("0", "1"):
            problems.append(f"choices.csv: {r}")
    for name, s in scripts.items():
        for q, texts in s.answers.items():
            if [r["text"] for r in rows.pop((name, q), [])] != texts:
                problems.append(f"choices.csv: {name} question {q} differs from the script")
    problems += [f"choices.csv: {name} has no question {q}" for name, q in rows]

    # Can every ending of every finished route be reached?
    for partner in {r["partner"] for r in stories if r["kind"].startswith("ending")}:
        route = [r["file"] for r in stories if r["partner"] == partner and r["kind"] == "main"]
        reached = {(0, 0): 1}
        for file in route:
            for q in scripts[file].answers:
                new = {}
                for (like, keys), n in reached.items():
                    for r in (r for r in choices if r["file"] == file and r["question"] == str(q)):
                        at = min(100, max(0, like + int(r["likeability"]))), keys + int(r["key"])
                        new[at] = new.get(at, 0) + n
                reached = new
        ends = {"bad": 0, "normal": 0, "happy": 0}
        for (like, keys), n in reached.items():
            ends["bad" if like < BAD_BELOW else "normal" if keys < HAPPY_KEYS else "happy"] += n
        if "-v" in sys.argv:
            print(f"{partner}: ways to each ending {ends}")
        problems += [f"{partner}: nobody reaches the ending {e}" for e, n in ends.items() if not n]
    if "-v" in sys.argv:
        for name, s in scripts.items():
            print(f"{name:24}{s.messages:4} messages{s.lines:5} lines{len(s.answers):3} questions")
    print(*problems, sep="\n")
    print(f"{len(scripts)} scripts, {len(problems)} problems")
    return bool(problems)


if __name__ == "__main__":
    sys.exit(main())
