/*
 * Breaks the disk beneath the player's save in many ways and checks that the stories survive, or
 * that the game says what is wrong and leaves the files as they are. Disk puts itself between
 * SQLite and its file layer, while the C functions defined between the two namespaces answer file
 * calls wrongly when Share, NoNewFolders or Denial ask for it. Many tests repeat one action with
 * the fault at step 0, 1, 2 and so on, until a round passes without meeting it. Kills happen in a
 * forked child, the parent looks at what is left, and Moment restores the databases between
 * rounds.
 */
#include <fcntl.h>
#include <signal.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <fstream>
#include <functional>
#include <map>
#include <optional>

#include "core/utility_date_time.h"
#include "data/user_data_pack.h"
#include "engine/base/log.h"
#include "engine/store/package.h"
#include "engine/store/whole_file.h"
#include "localserver/dao_base.h"
#include "localserver/local_api.h"
#include "localserver/local_database.h"
#include "localserver/save_copy.h"
#include "net/cache/util_file.h"
#include "tests/localserver/local_server_fixture.h"
#include "tests/support/temporary_folder.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"

using namespace Zeph;

namespace fs = std::filesystem;

namespace {

class SafetyTest : public LocalServerFixture {
 protected:
  static fs::path Folder() { return UtilFile::LocalPersistentCachePath(); }
  static bool Copy() { return SaveCopy::Make(Folder(), UtilityDateTime::GetServerDate()); }
  /// Goes on from the copy where the save is damaged, and sees all that he has then.
  static std::string GoOn() {
    // Examine also brings an older save up to date. The copy is taken only where it asks for that,
    // since going back costs what was played since.
    if (LocalDatabase::Examine() == LocalDatabase::State::HasCopy) LocalDatabase::ReturnToCopy();
    EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
    return SeeAll();
  }
  /// Somebody has mended what was put aside, and has all of it back.
  static void TakeBack() {
    for (const auto& entry : fs::directory_iterator(Folder())) {
      if (!entry.is_directory() || !entry.path().filename().string().starts_with("aside-")) continue;
      for (const auto& kept : fs::directory_iterator(entry)) {
        // Renaming replaces the file of the same name, so the new save that was begun meanwhile
        // gives way.
        fs::rename(kept, Folder() / kept.path().filename());
      }
    }
  }
};

TEST_F(SafetyTest, AStoryThatCannotBeStoredChangesNothing) {
  Ask("user/init");
  // The loading screen is up when the failure comes, which must take it away, or the dialog could
  // not be seen.
  Game().StartLoading();
  // The trigger refuses only the album row, so whatever the story has stored by then must be
  // undone together with it. Its text comes back as the reason in the message below.
  Do("CREATE TRIGGER full BEFORE INSERT ON user_album BEGIN SELECT RAISE(ABORT, 'no room'); END;"
     "UPDATE user_quest_main SET active_quest_id = 130 WHERE main_member_id = 1");
  const std::string before = SeeAll();
  const std::string memory = Game().user->ToJson().dump();
  EXPECT_EQ(End(1311), "failed");
  EXPECT_EQ(SeeAll(), before);
  EXPECT_EQ(Game().user->ToJson().dump(), memory);
  EXPECT_EQ(TakeLog().size(), 1u);
  Run(0.5);
  EXPECT_FALSE(IsLoadingShown());
  EXPECT_EQ(Title(), "Error");
  EXPECT_EQ(Message(), "セーブデータを読み書きできませんでした\nno room");
  Press("OK");
  Run(1);
  EXPECT_EQ(Loaded(), "Title");
  TakeLog();  // no new card can be stored, either
}

TEST_F(SafetyTest, ThePlayerHearsOnceWhatHasFailed) {
  Ask("user/init");
  const fs::path save = SqliteDatabase::FilesIn(Folder()).front();
  fs::remove(save);
  // A folder under the database's name can't be opened as a file, whoever runs the test. Taking
  // away permissions would not stop root.
  fs::create_directory(save);
  Game().AccessRequest(ConnectContainer("user/data/list"));
  Run(0.5);
  EXPECT_EQ(Message(),
            "セーブデータを読み書きできませんでした\n" + save.string() + ": unable to open database file");
  TakeLog();
}

TEST_F(SafetyTest, SeveralFailuresLeadToTheTitleOnce) {
  // Nobody has begun and no stage is named, so these requests fail. One press of OK has to answer
  // for all three, with no second dialog waiting beneath.
  for (int i = 0; i < 3; ++i) Game().AccessRequest(ConnectContainer("quest/novel/end"));
  Run(0.5);
  Press("OK");
  Run(2);
  EXPECT_EQ(Loaded(), "Title");
  EXPECT_FALSE(Dialog());
  TakeLog();
}

TEST_F(SafetyTest, WhoeverShowsAnErrorGoesOnWhenAllDialogsHaveClosed) {
  int goneOn = 0;
  CommonDialog::OkOnly("", "below");
  Run(0.5);
  // The error lies above another dialog. One OK closes both, and only then does the callback run,
  // once.
  DAOBase::ShowError("wrong", [&] { ++goneOn; });
  Run(0.5);
  EXPECT_EQ(Message(), "wrong");
  EXPECT_EQ(goneOn, 0);
  Press("OK");
  Run(0.5);
  EXPECT_EQ(goneOn, 1);
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
}

TEST_F(SafetyTest, AnErrorSaysWhatFailedAndWhy) {
  // Gives the message of an SqliteException, or an empty text if the step succeeds. Other
  // exceptions pass through and fail the test.
  const auto errorOf = [](const std::function<void()>& step) -> std::string {
    try {
      step();
    } catch (const SqliteException& error) {
      return error.what();
    }
    return "";
  };
  const std::string lost = Folder() / "lost.db";
  const auto database = LocalDatabase::Open();
  EXPECT_EQ(errorOf([&] { SqliteDatabase({lost}); }),
            "Could not open database file: " + lost + ": unable to open database file");
  // SQLite would store a text in an ordinary integer column. It refuses here because seq_id is the
  // table's integer primary key.
  EXPECT_EQ(errorOf([&] { database->ExecuteNonQuery("INSERT INTO user_quest (seq_id) VALUES ('a')"); }),
            "Could not execute SQL statement. datatype mismatch");
}

TEST_F(SafetyTest, ACallerWhoTellsThePlayerKeepsItsPage) {
  ConnectContainer request("quest/novel/end");
  // Answering true means that the caller has told the player. The game then shows no dialog and
  // stays where it is, but the failure is still logged.
  request.errorCallBack2 = [](const Answer& reason, const std::any&) {
    return !AnswerAs<std::string>(reason).empty();
  };
  Game().AccessRequest(request);
  Run(0.5);
  EXPECT_FALSE(Dialog());
  EXPECT_EQ(TakeLog().size(), 1u);
}

// ---------------------------------------------------------------- killed in the middle

/// At one of the steps with which SQLite changes the disk, the process ends as in a power cut, which leaves
/// nonsense in half of what was being written; or that step fails. Or a read fails, once.
class Disk {
 public:
  enum class Fault { Kill, Error, Read };

  // Copies the default file layer, replaces its open and delete, and registers the copy as the new
  // default, so databases opened from now on pass through it. It has to live before the database
  // is opened.
  Disk(int steps, Fault kind) {
    left = steps;
    fault = kind;
    disk = sqlite3_vfs_find(nullptr);
    vfs = *disk;
    vfs.zName = "faulty";
    vfs.xOpen = Open;
    vfs.xDelete = Delete;
    sqlite3_vfs_register(&vfs, 1);
  }
  ~Disk() { sqlite3_vfs_unregister(&vfs); }
  // The counter falls below zero only when the chosen step has been reached. A loop over the steps
  // ends when this stays false.
  bool HasFailed() const { return left < 0; }

 private:
  static bool Step(bool isRead = false) {
    // Steps of the other kind return before they are counted. With left = 2, two steps pass, the
    // third finds 0 and fails, and left is then -1, so later steps pass again: a fault happens
    // once.
    if (isRead != (fault == Fault::Read) || left-- != 0) return true;
    if (fault == Fault::Kill) kill(getpid(), SIGKILL);
    return false;
  }
  static int Open(sqlite3_vfs*, const char* name, sqlite3_file* file, int flags, int* outFlags) {
    // Opening a journal creates a file and so counts as a step. Without methods in the file,
    // SQLite knows that there is nothing to close.
    if ((flags & SQLITE_OPEN_MAIN_JOURNAL) && !Step()) {
      file->pMethods = nullptr;
      return SQLITE_CANTOPEN;
    }
    const int result = disk->xOpen(disk, name, file, flags, outFlags);
    if (!file->pMethods) return result;
    // A journal has other methods than a database, but both write in the same way.
    static std::map<const sqlite3_io_methods*, sqlite3_io_methods> kinds;
    // SQLite's own table of methods is constant and shared, so a copy of it is changed, one for
    // each kind of file. A map never moves its entries, so files that are still open keep valid
    // pointers.
    sqlite3_io_methods& methods = kinds.emplace(file->pMethods, *file->pMethods).first->second;
    // The layer below has just set its own methods again, so this is the real write and not Write,
    // which would call itself without end.
    write = file->pMethods->xWrite;
    methods.xWrite = Write;
    read = file->pMethods->xRead;
    methods.xRead = Read;
    file->pMethods = &methods;
    return result;
  }
  static int Write(sqlite3_file* file, const void* bytes, int count, sqlite3_int64 place) {
    // A torn write: of 4096 bytes the first 2048 become 0xFF, then Step kills the process. This
    // has to look at the counter before Step counts it down.
    if (left == 0 && fault == Fault::Kill) write(file, std::string(count / 2, '\xFF').data(), count / 2, place);
    return Step() ? write(file, bytes, count, place) : SQLITE_IOERR_WRITE;
  }
  static int Read(sqlite3_file* file, void* bytes, int count, sqlite3_int64 place) {
    return Step(true) ? read(file, bytes, count, place) : SQLITE_IOERR_READ;
  }
  // With a rollback journal, deleting the journal is what commits. Dying just before leaves the
  // change to be rolled back, dying just after leaves it stored.
  static int Delete(sqlite3_vfs*, const char* name, int isSynced) {
    return Step() ? disk->xDelete(disk, name, isSynced) : SQLITE_IOERR_DELETE;
  }

  // SQLite calls plain functions, which know no object, so the state is static and only one Disk
  // may live at a time.
  static inline int left;
  static inline Fault fault;
  static inline sqlite3_vfs* disk;
  static inline sqlite3_vfs vfs;
  static inline decltype(sqlite3_io_methods::xWrite) write;
  static inline decltype(sqlite3_io_methods::xRead) read;
};

/// Does it in a process of its own, and answers whether that was killed.
bool IsKilledIn(const std::function<void()>& steps) {
  // The child works on a copy of the memory, and only what it does to files reaches the parent. A
  // failed EXPECT inside the steps would not be counted here.
  const pid_t game = fork();
  if (game == 0) {
    steps();
    // Ends without destructors or exit handlers, which belong to the test program and will run in
    // the parent.
    _exit(0);
  }
  int status = 0;
  waitpid(game, &status, 0);
  // Any deadly signal counts, so a crash in the steps looks like a kill, too.
  return WIFSIGNALED(status);
}

/// The player's databases as they stand at one moment.
class Moment {
 public:
  explicit Moment(fs::path from) : folder(std::move(from)) { Copy(folder, kept.path); }
  void ComeBack() const {
    // The present files must go first: fs::copy refuses to overwrite, and a journal left from the
    // last round could be rolled back into the restored database.
    for (const auto& file : fs::directory_iterator(folder)) {
      if (IsDatabase(file)) fs::remove(file);
    }
    Copy(kept.path, folder);
  }

 private:
  // The beginning of the name also takes in journals and half-made copies. Folders with a copy or
  // with what was put aside begin otherwise and stay as they are.
  static bool IsDatabase(const fs::path& file) { return file.filename().string().starts_with("zeph_"); }
  static void Copy(const fs::path& from, const fs::path& to) {
    for (const auto& file : fs::directory_iterator(from)) {
      if (IsDatabase(file)) fs::copy(file, to);
    }
  }

  const fs::path folder;
  const TemporaryFolder kept;
};

TEST_F(SafetyTest, AKillLeavesAllOfAStoryOrNothing) {
  Ask("user/init");
  const Moment begun(Folder());
  const std::string before = SeeAll();
  fs::remove_all(package.folder.path / "databases");  // their journals are all that can mend them
  std::string after;
  int killed = 0, stored = 0;
  // Kills at step 0, 1, 2 and so on. The first round that survives doesn't raise the count and
  // ends the loop, so killed is the number of steps at which it died.
  for (bool isKilled = true; isKilled; killed += isKilled) {
    begun.ComeBack();
    isKilled = IsKilledIn([&] {
      const Disk disk(killed, Disk::Fault::Kill);
      End(1100, {"1", "4"});
    });
    // Each start looks at the files one by one before it opens them together.
    EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
    const std::string found = SeeAll();
    if (found == before) {
      // Once a kill at some step has left the story stored, a kill at a later step may not lose it
      // again.
      EXPECT_EQ(stored, 0);
      continue;
    }
    if (stored++ == 0) after = found;
    EXPECT_EQ(found, after);
  }
  EXPECT_GT(killed, 10);
  EXPECT_GT(stored, 1);  // also killed while it tidies up
  // The choices lie in another database than the progress, so both must have been stored together.
  // Choice 1 stands as 1 and choice 4 as 1 << 3 = 8.
  EXPECT_NE(after.find("history_novel: 1|1100|501|1 2|1100|502|8"), std::string::npos) << after;
  TakeLog();
}

/// The first start of a newer edition writes into a save that is whole.
TEST_F(SafetyTest, AWriteThatFailsIsNoDamage) {
  using State = LocalDatabase::State;
  Ask("user/init");
  End(1100, {"1", "4"});
  const std::string before = SeeAll();
  ASSERT_TRUE(Copy());
  // An older version number and two missing tables make Examine write, for it has to add what a
  // newer edition brings. The copy made above must not tempt it to go back.
  Do("DROP TABLE user_content_release; PRAGMA main.user_version = 7;"
     "DROP TABLE history_quest_member; PRAGMA zeph_history.user_version = 7");
  const Moment old(Folder());
  int failed = 0;
  for (bool hasFailed = true; hasFailed; failed += hasFailed) {
    old.ComeBack();
    {
      // The faulty disk lives only in this block. What follows runs on a good one and shows what
      // the failure has left.
      const Disk disk(failed, Disk::Fault::Error);
      const State state = LocalDatabase::Examine();
      hasFailed = disk.HasFailed();
      // OutOfReach is excused only by a fault that really came. Damaged or HasCopy would offer to
      // give up a save that is whole.
      EXPECT_TRUE(state == State::Usable || (hasFailed && state == State::OutOfReach)) << failed;
    }
    // Whoever has lost his choices must have been told so for a reason.
    LocalDatabase::BeginHistoryAnew();
    EXPECT_EQ(LocalDatabase::Examine(), State::Usable) << failed;
    EXPECT_EQ(SeeAll(), before) << failed;
  }
  EXPECT_GT(failed, 20);
  TakeLog();
}

// ---------------------------------------------------------------- a disk that is wrong

/// While it lives, this thread's looks at files are counted, and some get a wrong answer.
class Denial {
 public:
  // As stat tells it: ENOENT, a size of 0, or EIO. The first two are believable lies, the last
  // admits that nothing is known.
  enum class Answer { NoSuchFile, Empty, NoAnswer };

  // Looks are counted from 0 over all the listed files together. With after = 2 and count = 1 only
  // the third gets the wrong answer; with count = 1000 the fault lasts.
  Denial(Answer wrong, std::vector<fs::path> files, int after, int count)
      : answer(wrong), denied(std::move(files)), first(after), end(after + count) {
    current = this;
  }
  ~Denial() { current = nullptr; }
  // True once the look numbered first has been made. If a whole start needs fewer looks, the
  // caller has tried them all.
  bool HasHappened() const { return looks > first; }

  static std::optional<Answer> Of(const char* file) {
    // Paths are compared as written, so another spelling of the same file gets the true answer and
    // isn't counted.
    if (!current || std::ranges::find(current->denied, fs::path(file)) == current->denied.end()) return {};
    const int look = current->looks++;
    return look >= current->first && look < current->end ? std::optional(current->answer) : std::nullopt;
  }

 private:
  const Answer answer;
  const std::vector<fs::path> denied;
  const int first, end;
  int looks = 0;
  // Each thread has its own, so looks from other threads are neither counted nor denied.
  static inline thread_local Denial* current = nullptr;
};

/// A share that can't look and move in one step. The process dies after so many of the steps that move a file.
struct Share {
  static inline bool isHere = false;
  static inline bool hasLinks = true;
  static inline int left = 0;
  static int Step(int result) {
    // The argument is worked out before the call. In link the new name therefore exists already
    // when the process dies, while rename takes its step before it moves anything.
    if (isHere && left-- == 0) kill(getpid(), SIGKILL);
    return result;
  }
};

/// While it lives there is no room for one.
struct NoNewFolders {
  static inline bool areHere = false;
  NoNewFolders() { areHere = true; }
  ~NoNewFolders() { areHere = false; }
};

}  // namespace

// Defined in the test program, this is found before the C library's function of the same name. The
// system call is made directly, since calling by name would end up here again. EINVAL is what
// Linux gives where a file system doesn't know the flags.
extern "C" int renameat2(int from, const char* file, int to, const char* place, unsigned flags) noexcept {
  if (!Share::isHere) return static_cast<int>(syscall(SYS_renameat2, from, file, to, place, flags));
  errno = EINVAL;
  return -1;
}
extern "C" int rename(const char* file, const char* place) noexcept {
  Share::Step(0);
  return renameat(AT_FDCWD, file, AT_FDCWD, place);
}
extern "C" int link(const char* file, const char* place) noexcept {
  // EPERM is Linux's answer where a file system has no hard links, so the game has to find yet
  // another way to move a file without replacing one.
  if (Share::isHere && !Share::hasLinks) {
    errno = EPERM;
    return -1;
  }
  return Share::Step(linkat(AT_FDCWD, file, AT_FDCWD, place, 0));
}

extern "C" int mkdir(const char* folder, mode_t mode) noexcept {
  if (!NoNewFolders::areHere) return mkdirat(AT_FDCWD, folder, mode);
  errno = ENOSPC;
  return -1;
}

/// All of the game's looks come by here.
extern "C" int stat(const char* file, struct stat* found) noexcept {
  // Only listed files get a wrong answer, and only while a Denial lives on this thread.
  const auto wrong = Denial::Of(file);
  if (wrong == Denial::Answer::NoSuchFile) {
    errno = ENOENT;
    return -1;
  }
  if (wrong == Denial::Answer::NoAnswer) {
    errno = EIO;
    return -1;
  }
  const int result = fstatat(AT_FDCWD, file, found, 0);
  // The two other answers have returned by now, so this is Empty. All but the size stays true, as
  // when a tool has just begun to write the file anew.
  if (wrong && result == 0) found->st_size = 0;
  return result;
}

namespace {

// ---------------------------------------------------------------- the first copy

TEST_F(SafetyTest, ProgressIsNeverReplaced) {
  Ask("user/init");
  // With the shipped databases gone, the second beginning can only answer from the save that is
  // there.
  fs::remove_all(package.folder.path / "databases/new");
  EXPECT_EQ(Ask("user/init")["table"]["user_status"].size(), 1u);

  // Nor when it is damaged: somebody may still mend it.
  const fs::path file = Folder() / "zeph_user.db";
  ASSERT_TRUE(WriteWhole(file, "a phone that fell into the sea"));
  EXPECT_EQ(Ask("user/init"), "failed");
  // The text is 30 bytes long; another size would mean that somebody has written over it.
  EXPECT_EQ(fs::file_size(file), 30u);
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(SafetyTest, TheFirstCopyIsWholeOrNotThere) {
  const TemporaryFolder home;
  const auto place = [&] { LocalDatabase::Place(Package(package.folder.path), "new", home.path); };
  const fs::path user = home.path / "zeph_user.db";
  // What a kill leaves: a part of a copy, and of a database that was deleted since.
  ASSERT_TRUE(WriteWhole(user.string() + ".copy", "SQLite form"));
  ASSERT_TRUE(WriteWhole(user.string() + "-journal", "old"));
  place();
  // SQLite takes a journal beside a database for its own, so an old one must be gone before the
  // new file is used.
  EXPECT_FALSE(fs::exists(user.string() + "-journal"));
  EXPECT_NO_THROW(LocalDatabase(home.path).ExecuteNonQuery("INSERT INTO user_item (item_id) VALUES (1)"));
  // Placing again must leave the row just written, or each start would wipe the player.
  place();
  int items = 0;
  LocalDatabase(home.path).ExecuteQuery("SELECT * FROM user_item", {}, [&](const auto&) { ++items; });
  EXPECT_EQ(items, 1);

  fs::remove(user);
  const fs::path shipped = package.folder.path / "databases/new/zeph_user.db";
  // What is left still begins like a database, so a look at its first bytes would not be enough to
  // refuse it.
  fs::resize_file(shipped, 5000);
  EXPECT_THROW(place(), SqliteException);
  fs::remove(shipped);
  EXPECT_THROW(place(), SqliteException);
  EXPECT_FALSE(fs::exists(user));
}

TEST_F(SafetyTest, WhateverIsLeftOfAPlayerNeverJoinsTheNextOne) {
  const TemporaryFolder home;
  const auto place = [&] { LocalDatabase::Place(Package(package.folder.path), "new", home.path); };
  const fs::path user = home.path / "zeph_user.db", history = home.path / "zeph_history.db";
  // As long as not all of them can come, nobody is there.
  fs::create_directory(history.string() + ".copy");
  EXPECT_THROW(place(), SqliteException);
  EXPECT_FALSE(fs::exists(user));
  TakeLog();
  fs::remove(history.string() + ".copy");

  place();
  LocalDatabase(home.path).ExecuteNonQuery("INSERT INTO history_novel (stage_id) VALUES (1)");
  fs::rename(user, home.path / "elsewhere.db");
  // A new main database beside the old history would mix two players, so this is refused as damage
  // until the old one is back.
  EXPECT_THROW(place(), SqliteDamage);
  EXPECT_FALSE(fs::exists(user));
  fs::rename(home.path / "elsewhere.db", user);
  int choices = 0;
  LocalDatabase(home.path).ExecuteQuery("SELECT * FROM history_novel", {}, [&](const auto&) { ++choices; });
  EXPECT_EQ(choices, 1) << "nobody has touched what was left";
}

TEST_F(SafetyTest, AFirstStartThatWasKilledGoesOn) {
  const TemporaryFolder home;
  const auto place = [&] { LocalDatabase::Place(Package(package.folder.path), "new", home.path); };
  const fs::path user = home.path / "zeph_user.db";
  place();
  // The others are in place and the main one is still called .copy, as when the last move never
  // came. That name tells this case from a lost main database, so the start is finished and not
  // refused.
  fs::rename(user, user.string() + ".copy");  // the main one comes last
  place();
  EXPECT_NO_THROW(LocalDatabase{home.path});
}

TEST_F(SafetyTest, AFirstStartThatWasKilledOnAShareGoesOn) {
  for (const bool hasLinks : {true, false}) {
    SCOPED_TRACE(hasLinks);
    int killed = 0;
    for (bool isKilled = true; isKilled; killed += isKilled) {
      for (const fs::path& file : LocalDatabase::FilesIn(Folder()))
        fs::remove(file), fs::remove(file.string() + ".copy");
      isKilled = IsKilledIn([&] {
        // These are set in the child only. In the parent the disk behaves as usual, so Examine can
        // finish what was begun.
        Share::left = killed;
        Share::isHere = true;
        Share::hasLinks = hasLinks;
        LocalDatabase::Place(App::Get().package, "new", Folder());
      });
      EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable) << killed;
      EXPECT_EQ(See("SELECT * FROM user_status"), "") << killed;
      EXPECT_FALSE(fs::exists(Folder() / "zeph_user.db.copy")) << killed;
    }
    // It dies at the steps 0 to 5, and the round with 6 gets through.
    EXPECT_EQ(killed, 6) << "three copies, and each into its place";
  }
}

/// For a moment a share, or a tool that replaces files, may deny what is there, or say that it's empty.
TEST_F(SafetyTest, AWrongNoSuchFileCostsNobodyHisSave) {
  Ask("user/init");
  const std::string before = SeeAll();
  Denial::Answer answer{};
  LocalDatabase::State state{};
  // Does what a start does while some looks are answered wrongly, leaves Examine's answer in
  // state, and says whether the look was reached. Giving up with an exception is allowed, losing
  // the save is not.
  const auto isDeniedAtStart = [&](const std::vector<fs::path>& files, int after, int count) {
    const Denial denial(answer, files, after, count);
    try {
      state = LocalDatabase::Examine();
      LocalDatabase::Place(App::Get().package, "new", Folder());
    } catch (const SqliteException&) {
      // The player may try again.
    }
    return denial.HasHappened();
  };
  for (const Denial::Answer each : {Denial::Answer::NoSuchFile, Denial::Answer::Empty}) {
    answer = each;
    SCOPED_TRACE(each == Denial::Answer::Empty);
    for (const char* file : {"zeph_user.db", "zeph_history.db"}) {
      int look = 0;
      // One wrong look at a time, moved along until the start makes fewer looks than that. A
      // single one must not even be noticed, hence Usable.
      while (isDeniedAtStart({Folder() / file}, look, 1)) {
        EXPECT_EQ(state, LocalDatabase::State::Usable) << file << ", look " << look;
        EXPECT_EQ(SeeAll(), before) << file << ", look " << look;
        ++look;
      }
      // More than one look has to be made at each file; a decision after a single one could rest
      // on the wrong answer.
      EXPECT_GT(look, 1) << file;
    }
    // Now every look is wrong, and the state is left open. What counts is that the save is
    // untouched when the disk tells the truth again.
    EXPECT_TRUE(isDeniedAtStart(LocalDatabase::FilesIn(Folder()), 0, 1000));
    EXPECT_EQ(SeeAll(), before);
  }

  // A copy that a kill has left says that nobody had begun. Then a new player comes, and the save is put aside.
  WriteWhole(Folder() / "zeph_user.db.copy", "");
  EXPECT_TRUE(isDeniedAtStart(LocalDatabase::FilesIn(Folder()), 0, 1000));
  EXPECT_EQ(See("SELECT * FROM user_status"), "");
  TakeBack();
  EXPECT_EQ(SeeAll(), before);
  TakeLog();
}

/// A bad sector, or a share that goes away: the title has to tell him, whichever look it is.
TEST_F(SafetyTest, WhatTheDiskCannotTellCostsNobodyHisSave) {
  using State = LocalDatabase::State;
  Ask("user/init");
  ASSERT_TRUE(Copy());
  const std::string before = SeeAll();
  for (const fs::path& file : LocalDatabase::FilesIn(Folder())) {
    // Once for a passing fault, and 1000 times for one that outlasts the start.
    for (const int count : {1, 1000}) {
      bool isAsked = true;
      for (int look = 0; isAsked; ++look) {
        SCOPED_TRACE(file.string() + ", look " + std::to_string(look) + ", " + std::to_string(count) + " times");
        // The last of the databases is the one that nobody reads, so a fault there may not keep
        // the player from his save.
        const bool isRead = file != LocalDatabase::FilesIn(Folder()).back();
        {
          const Denial denial(Denial::Answer::NoAnswer, {file}, look, count);
          State state{};
          EXPECT_NO_THROW(state = LocalDatabase::Examine());
          // A copy lies ready, yet neither HasCopy nor Damaged is allowed: not knowing is no proof
          // of damage.
          EXPECT_TRUE(state == State::Usable || (isRead && state == State::OutOfReach));
          EXPECT_TRUE(isRead || Ask("user/data/list").is_object()) << "nobody reads it";
          isAsked = denial.HasHappened();
        }
        // The wrong answers have ended with the block, so this sees what is really stored.
        EXPECT_EQ(SeeAll(), before);
      }
    }
  }
  TakeLog();
}

// ---------------------------------------------------------------- a damaged save

TEST_F(SafetyTest, DamageIsFoundAndPutAsideWhole) {
  Ask("user/init");
  LocalDatabase::Open()->ExecuteNonQuery("DROP TABLE user_item");
  const std::string before = SeeAll();
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Damaged);
  // Nothing is deleted here. The broken files move as they are, and the next Examine finds nobody
  // and places a new save.
  LocalDatabase::PutAside(Folder());
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
  EXPECT_EQ(See("SELECT * FROM user_status"), "");

  TakeBack();
  EXPECT_EQ(SeeAll(), before);

  // Where SQLite's format says who may write, and how tables are described.
  const auto loseBit = [](int place, char left) {
    return [=](const fs::path& file) {
      std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
      stream.seekp(place);
      stream.put(left);
    };
  };
  using State = LocalDatabase::State;
  // Harm to the main database is Damaged, harm to the history leaves a game without history, and
  // the account's file doesn't matter. The numbers with 1 << 40 fit SQLite's 64 bits but no int of
  // 32.
  const struct {
    std::string file;
    std::function<void(const fs::path&)> harm;
    State state;
  } cases[] = {
      {"zeph_user.db", [](const fs::path& file) { WriteWhole(file, "a phone that fell into the sea"); },
       State::Damaged},
      {"zeph_user.db", [](const fs::path& file) { fs::resize_file(file, 0); }, State::Damaged},
      {"zeph_user.db", [](const fs::path& file) { fs::resize_file(file, fs::file_size(file) / 2); },
       State::Damaged},
      // One lost bit makes a number that no record holds, and SQLite sees nothing.
      {"zeph_user.db",
       [](const fs::path&) { Do("INSERT INTO user_member (quest_id) VALUES (100201001 + (1 << 40))"); },
       State::Damaged},
      {"zeph_user.db", loseBit(18, 1 | 4), State::Damaged},
      {"zeph_user.db", loseBit(47, 4 | 8), State::Damaged},
      // With the rest he can go on.
      {"zeph_history.db", loseBit(47, 4 | 8), State::WithoutHistory},
      {"zeph_history.db", [](const fs::path& file) { fs::resize_file(file, 0); }, State::WithoutHistory},
      {"zeph_history.db", [](const fs::path& file) { fs::remove(file), fs::create_directory(file); },
       State::WithoutHistory},
      {"zeph_history.db", [](const fs::path& file) { fs::remove(file); }, State::WithoutHistory},
      {"zeph_history.db",
       [](const fs::path&) { Do("INSERT INTO history_novel (selection_bit_flg) VALUES (1 << 40)"); },
       State::WithoutHistory},
      // Nobody reads it.
      {"zeph_user_common.db", [](const fs::path& file) { WriteWhole(file, "sea water"); }, State::Usable},
  };
  for (const auto& [file, harm, state] : cases) {
    // What the last case has broken is put aside, and Examine then places a new save for the next
    // harm.
    LocalDatabase::PutAside(Folder());
    ASSERT_EQ(LocalDatabase::Examine(), State::Usable);
    harm(Folder() / file);
    EXPECT_EQ(LocalDatabase::Examine(), state) << file;
    // Usable is a promise, so a save that is called so must also answer a request.
    EXPECT_TRUE(state != State::Usable || Ask("user/data/list").is_object()) << file;
  }
  TakeLog();
}

/// Whoever has no room for a save has lost none, either.
TEST_F(SafetyTest, ANewPlayerOnAFullDiskHearsOfNoDamage) {
  LocalDatabase::PutAside(Folder());
  // A folder under the name of the half-written file keeps the new database from being written, as
  // a lack of room would. Nothing may stand under the real name afterwards.
  const fs::path inTheWay = Folder() / "zeph_user.db.copy.new";
  fs::create_directory(inTheWay);
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::OutOfReach);
  EXPECT_FALSE(fs::exists(Folder() / "zeph_user.db"));
  fs::remove(inTheWay);
  TakeLog();
}

// A file that can't be opened gives an empty text, as an empty one does.
std::string Bytes(const fs::path& file) {
  std::ifstream stream(file, std::ios::binary);
  return {std::istreambuf_iterator<char>(stream), {}};
}

/// Wherever a text stands in a file, it gets other bytes, as after a lost bit.
void Harm(const fs::path& file, const std::string& from, const std::string& to) {
  std::string bytes = Bytes(file);
  ASSERT_NE(bytes.find(from), std::string::npos) << from;
  // The place isn't moved on after a replacement, so the new text must not contain the old one, or
  // this never ends. Both need the same length, or everything behind them in the database would
  // shift.
  for (size_t place = 0; (place = bytes.find(from, place)) != std::string::npos;) {
    bytes.replace(place, from.size(), to);
  }
  ASSERT_TRUE(WriteWhole(file, bytes));
}

/// What lies under a name that has lost a bit would count as nothing.
TEST_F(SafetyTest, ALostNameCostsNothingInASaveOfAnyEdition) {
  const char *user = "zeph_user.db", *history = "zeph_history.db";
  // What stands between two columns in the stored CREATE TABLE text, with its line break. It lets
  // a case harm two neighbours at once.
  const std::string next = " INTEGER NOT NULL DEFAULT 0,\n  ";
  // The names lose a letter, change only in case, which SQLite ignores, or get a byte that is no
  // UTF-8 or a quote that breaks the statement. Keywords and whole table names are hit, too. In a
  // schema record the type and the name touch, hence tableuser_item.
  const struct {
    std::string file, from, to;
  } cases[] = {{user, "likeability", "likeabilidy"},
               {user, "likeability", "likeabiLity"},
               {user, "likeability", "likeabilit\xF9"},
               {user, "likeability", "likea\"ility"},
               {user, "happy_key" + next + "likeability", "happy_kex" + next + "likeabilidy"},
               {user, "user_member_id INT", "user_member_ie INT"},
               {user, "user_member_id INTEGER PRIMARY", "user_member_id INTEGER PRIOARY"},
               {user, "user_member_id INTEGER", "user_member_id0INTEGER"},
               {user, "tableuser_item", "tableuser_ite-"},
               {user, "TABLE user_quest_main", "TABLE uSer_quest_main"},
               {history, "before_likeability", "before_likeabilidy"},
               {history, "before_likeability" + next + "after", "before_likeabilidy" + next + "agter"}};
  Ask("user/init");
  End(1100, {"1", "4"});
  // Gives the columns values that would be missed: 71 and 72 for the two roads. user_id is 0
  // because the older round drops that column, and it has to compare equal when it is back.
  Do("UPDATE user_quest_main SET happy_key = 3, likeability = 70 + main_member_id, user_id = 0");
  const std::string before = SeeAll();
  const Moment whole(Folder());
  for (const bool isOlder : {false, true}) {
    for (const auto& [file, from, to] : cases) {
      SCOPED_TRACE(to + (isOlder ? ", older" : ""));
      whole.ComeBack();
      ASSERT_TRUE(Copy());
      // A copy that an older edition has made gets what is new, too.
      for (const fs::path& place : {Folder(), SaveCopy::AllIn(Folder()).front()}) {
        if (!isOlder) break;
        // The files are opened together, the first as main and the others under their own names,
        // so one script can change both versions.
        SqliteDatabase(LocalDatabase::FilesIn(place))
            .ExecuteScript(
                "PRAGMA main.user_version = 7; ALTER TABLE user_quest_main DROP COLUMN user_id;"
                "PRAGMA zeph_history.user_version = 7; DROP TABLE history_quest_member");
      }
      Harm(Folder() / file, from, to);
      EXPECT_EQ(GoOn(), before);
    }
  }
  // One bit also makes bytes of a text, which equal no name.
  whole.ComeBack();
  ASSERT_TRUE(Copy());
  // Without writable_schema SQLite would refuse to change its own table of names.
  Do("PRAGMA main.user_version = 7; PRAGMA writable_schema = ON;"
     "UPDATE main.sqlite_master SET name = CAST(name AS BLOB) WHERE name = 'user_item'");
  EXPECT_EQ(GoOn(), before);
  TakeLog();
}

TEST_F(SafetyTest, AColumnComesBackWithAllThatHangsOnIt) {
  Ask("user/init");
  // The index hangs on the column that is about to lose its name, and must point to it again
  // afterwards.
  Do("CREATE INDEX found ON user_quest_main (likeability)");
  const std::string before = SeeAll();
  ASSERT_TRUE(Copy());
  // The new name holds a quote and statements of its own. If it were pasted into SQL without
  // doubling the quote, what follows in it would run and drop a table.
  Do("ALTER TABLE user_quest_main RENAME COLUMN likeability TO \"l\"\" TO x; DROP TABLE user_item; --\"");
  EXPECT_EQ(GoOn(), before);
  EXPECT_EQ(See("SELECT name FROM pragma_index_info('found')"), "likeability");
  // A restored column also needs its rule and default, or later inserts would behave differently.
  // The quotes are needed because notnull is a keyword of SQLite.
  EXPECT_EQ(
      See("SELECT \"notnull\", dflt_value FROM pragma_table_info('user_quest_main') WHERE name = 'likeability'"),
      "1|0");
  TakeLog();
}

/// A newer edition may not put another column into the place of one that players have.
TEST_F(SafetyTest, WhatANewerEditionReplacesIsRefused) {
  Ask("user/init");
  Do("UPDATE user_status SET gold = 777; PRAGMA user_version = 7");
  // The shipped table now has as many columns as the save's, but one is called otherwise. A
  // comparison by number or place would not notice that the 777 has nowhere to go.
  SqliteDatabase(LocalDatabase::FilesIn(package.folder.path / "databases/new"))
      .ExecuteNonQuery("ALTER TABLE user_status RENAME COLUMN gold TO sea_days");
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Damaged);
  EXPECT_EQ(See("SELECT gold FROM user_status"), "777");
  TakeLog();
}

// ---------------------------------------------------------------- the copy of a whole save

TEST_F(SafetyTest, WhateverBreaksHeGoesOnFromTheCopy) {
  Ask("user/init");
  End(1100, {"1", "4"});
  const std::string before = SeeAll();
  ASSERT_TRUE(Copy());
  End(1200, {"1"});
  const std::string all = SeeAll();
  const Moment later(Folder());
  int damaged = 0;
  // Puts the bytes in place of one database and expects the player to go on as he was when the
  // copy was made, with 1100 but without 1200.
  const auto expectCopy = [&](const fs::path& file, const std::string& bytes, const std::string& harm) {
    SCOPED_TRACE(file.filename().string() + " " + harm);
    later.ComeBack();
    ASSERT_TRUE(WriteWhole(file, bytes));
    const auto copies = SaveCopy::AllIn(Folder());
    ASSERT_EQ(copies.size(), 1u);
    const TemporaryFolder kept;
    // Going back uses up the copy, so it is kept elsewhere and returned at the end for the next
    // harm.
    fs::copy(copies.front(), kept.path / "copy");
    // A foreign file in the copy's folder may not make the copy worthless.
    EXPECT_TRUE(WriteWhole(copies.front() / ".directory", "a file manager's"));
    ++damaged;
    // The last file is the one that nobody reads. With it broken he keeps everything, 1200
    // included, and the copy isn't touched.
    if (file == LocalDatabase::FilesIn(Folder()).back()) {
      EXPECT_EQ(GoOn(), all) << "nobody reads it";
      return;
    }
    EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::HasCopy);
    EXPECT_EQ(GoOn(), before);
    fs::copy(kept.path / "copy", copies.front());
  };
  const std::vector<fs::path> files = LocalDatabase::FilesIn(Folder());
  for (size_t i = 0; i < files.size(); ++i) {
    later.ComeBack();
    // The bytes of the next database are whole in themselves, so this harm shows only if somebody
    // looks at what is in a file.
    const std::string whole = Bytes(files[i]), other = Bytes(files[(i + 1) % files.size()]);
    constexpr size_t page = 4096;
    for (size_t at = 0; at < whole.size(); at += page) {
      // Each page in turn is filled with zeros at its full length, so the size of the file gives
      // nothing away.
      std::string harmed = whole;
      expectCopy(files[i], harmed.replace(at, page, page, '\0'), "without page " + std::to_string(at / page));
    }
    expectCopy(files[i], whole.substr(0, whole.size() / 2), "cut short");
    expectCopy(files[i], "", "empty");
    expectCopy(files[i], std::string(whole.size(), '~'), "full of noise");
    expectCopy(files[i], other, "replaced");
  }
  EXPECT_GT(damaged, 25);
  later.ComeBack();
  // Without a copy a missing history means going on without it. With one, the whole save goes back
  // together.
  fs::remove(files[1]);
  EXPECT_EQ(GoOn(), before) << "nobody wants his choices alone to be gone";
  TakeLog();
}

TEST_F(SafetyTest, WhatNobodyReadsCostsNoStory) {
  const fs::path account = Folder() / "zeph_user_common.db", main = Folder() / "zeph_user.db";
  Ask("user/init");
  ASSERT_TRUE(Copy());
  End(1100, {"1", "4"});
  const std::string read = SeeAll();
  // Breaks only the account's file. The stories in the other two must neither be lost nor taken
  // back to the copy, which is older than them.
  const auto harm = [&] { ASSERT_TRUE(WriteWhole(account, "sea water")); };
  harm();
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
  EXPECT_FALSE(fs::exists(account)) << "it alone is put aside";
  EXPECT_EQ(SeeAll(), read);
  EXPECT_TRUE(fs::exists(account));
  harm();
  {
    // Putting a file aside needs a new folder. If there can't be one, the broken file stays where
    // it is and the game goes on all the same.
    const NoNewFolders disk;
    EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable) << "it can't be put aside";
  }
  EXPECT_TRUE(Copy()) << "while he plays";
  fs::remove(account);
  // A link to itself makes every look fail with an error, so the file is neither there nor
  // missing.
  fs::create_symlink(account, account);
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable) << "the disk can't say what it is";
  EXPECT_EQ(SeeAll(), read);
  EXPECT_TRUE(Copy());
  ASSERT_TRUE(WriteWhole(main, "sea water"));
  // The copy was made while the account's file could not be read, and still holds the story 1100.
  EXPECT_EQ(GoOn(), read);
  TakeLog();
}

/// The evening that he has lost was cut off while it was written.
TEST_F(SafetyTest, NothingOfALostEveningIsPlayedIntoTheCopy) {
  Ask("user/init");
  const std::string before = SeeAll();
  ASSERT_TRUE(Copy());
  End(1100, {"1", "4"});
  const Moment evening(Folder());
  int cutOff = 0, step = 0;
  while (IsKilledIn([&] {
    const Disk disk(step, Disk::Fault::Kill);
    End(1200, {"1"});
  })) {
    // Counts the kills that leave a journal beside the history. SQLite would roll it back into
    // whatever history lies there next, even one from the copy.
    cutOff += fs::exists(Folder() / "zeph_history.db-journal");
    ASSERT_TRUE(WriteWhole(Folder() / "zeph_user.db", "sea water"));
    EXPECT_EQ(GoOn(), before) << step;
    // The order matters: the copy is made from the early state that has just come back, and only
    // then is the evening restored. The other way round it would hold the evening.
    ASSERT_TRUE(Copy());
    evening.ComeBack();
    ++step;
  }
  // Otherwise no kill might have left such a journal, and the test would have proved nothing.
  EXPECT_GT(cutOff, 0);
  TakeLog();
}

/// There a damaged save would leave nothing but リトライ.
TEST_F(SafetyTest, NoCopyLiesWhereNobodyCanOpenIt) {
  const TemporaryFolder home;
  // 459 is the longest folder that still gets a copy. The copy lies one folder deeper, and a name
  // like the one below takes 24 more characters and a slash, so its files reach the limit before
  // the save's own do.
  for (const size_t length : {459, 460, 479}) {
    fs::path folder = home.path / std::string(200, 'x');
    // Fills up to the exact length, less one for the slash. Two folders are needed because one
    // name may have no more than 255 bytes.
    folder /= std::string(length - folder.native().size() - 1, 'x');
    LocalDatabase::Place(App::Get().package, "new", folder);
    const bool isMade = SaveCopy::Make(folder, UtilityDateTime::GetServerDate());
    EXPECT_EQ(isMade, length < 460);
    EXPECT_EQ(SaveCopy::AllIn(folder).size(), isMade ? 1u : 0u);
    if (isMade) {
      EXPECT_TRUE(fs::exists(SaveCopy::Newest(folder)));
      continue;
    }
    // An older edition has made one there.
    fs::create_directory(folder / "copy-2026-12-29 12.00.00");
    for (const fs::path& file : LocalDatabase::FilesIn(folder)) {
      fs::copy(file, folder / "copy-2026-12-29 12.00.00");
    }
    // Damage rather than a lasting failure: a copy that can't be opened would else be offered
    // again and again.
    EXPECT_THROW(SaveCopy::Newest(folder), SqliteDamage) << "and one can begin anew";
  }
}

/// It needs some to get what a newer edition has added. Nobody is asked to begin anew meanwhile.
TEST_F(SafetyTest, ACopyWaitsUntilThereIsRoom) {
  Ask("user/init");
  const std::string before = SeeAll();
  ASSERT_TRUE(Copy());
  // The copy lacks a table of the present edition, so going back to it needs a write.
  SqliteDatabase(LocalDatabase::FilesIn(SaveCopy::AllIn(Folder()).front()))
      .ExecuteScript("PRAGMA main.user_version = 7; DROP TABLE user_content_release");
  ASSERT_TRUE(WriteWhole(Folder() / "zeph_user.db", "sea water"));
  // Writing past the limit sends this signal, which would end the process. While it is ignored,
  // the write just fails, as on a full disk.
  signal(SIGXFSZ, SIG_IGN);
  rlimit room{};
  getrlimit(RLIMIT_FSIZE, &room);
  // Only the soft limit falls to 10 bytes. The hard one stays, or the process could not raise it
  // again.
  const rlimit none{10, room.rlim_max};
  setrlimit(RLIMIT_FSIZE, &none);
  // The answer is kept and compared after the limit is gone, since a message about a failed check
  // may itself go to a file.
  const LocalDatabase::State state = LocalDatabase::Examine();
  setrlimit(RLIMIT_FSIZE, &room);
  signal(SIGXFSZ, SIG_DFL);
  EXPECT_EQ(state, LocalDatabase::State::OutOfReach);
  EXPECT_EQ(GoOn(), before);
  TakeLog();
}

/// The databases are of one hour, or of the other one.
TEST_F(SafetyTest, AKillLeavesOneWholeSave) {
  Ask("user/init");
  End(1100, {"1", "4"});
  const std::string former = SeeAll();
  ASSERT_TRUE(Copy());
  End(1200, {"1"});
  const std::string later = SeeAll();
  const Moment whole(Folder());
  // Ends the child at the given move of a file. The flags are set after the fork, so in the parent
  // files move as usual.
  const auto killAt = [](int step, const std::function<void()>& steps) {
    return IsKilledIn([&] {
      Share::left = step;
      Share::isHere = true;
      steps();
    });
  };

  int killed = 0;
  for (; killAt(killed, [] { Copy(); }); ++killed) {
    ASSERT_TRUE(WriteWhole(Folder() / "zeph_user.db", "sea water"));
    // The unfinished copy of the later save must not be taken for a whole one, so he comes back to
    // the former.
    EXPECT_EQ(GoOn(), former) << killed;
    ASSERT_TRUE(Copy());
    whole.ComeBack();
  }
  EXPECT_EQ(killed, 4) << "three files, and the folder";
  ASSERT_TRUE(WriteWhole(Folder() / "zeph_history.db", "sea water"));
  const Moment damaged(Folder());
  // The last round above wasn't killed and has left a whole copy of the later save. Therefore the
  // later one is expected, wherever the return is cut off.
  for (killed = 0; killAt(killed, LocalDatabase::ReturnToCopy); ++killed) {
    EXPECT_EQ(GoOn(), later) << killed;
    ASSERT_TRUE(Copy());
    damaged.ComeBack();
  }
  EXPECT_EQ(killed, 7) << "the copy, the databases aside, and each into its place";
  TakeLog();
}

TEST_F(SafetyTest, ACopyGivesWayOnlyToAWholeOne) {
  Ask("user/init");
  ASSERT_TRUE(Copy());
  const std::vector<fs::path> first = SaveCopy::AllIn(Folder());
  ASSERT_TRUE(Copy());
  EXPECT_EQ(SaveCopy::AllIn(Folder()), first) << "nothing has changed, and it keeps its hour";
  End(1100, {"1", "4"});
  // The limit and the ignored signal belong to the child and end with it, so the hard limit may
  // fall as well. That it isn't killed shows that lack of room is only a failed write.
  EXPECT_FALSE(IsKilledIn([] {
    signal(SIGXFSZ, SIG_IGN);
    const rlimit room{10000, 10000};
    setrlimit(RLIMIT_FSIZE, &room);
    Copy();
  }));
  EXPECT_EQ(SaveCopy::AllIn(Folder()), first) << "there was no room";
  const Moment whole(Folder());
  // A broken save must not push out the good copy: making one throws, and the earlier stays.
  Do("DROP TABLE user_item");
  EXPECT_THROW(Copy(), SqliteDamage);
  EXPECT_EQ(SaveCopy::AllIn(Folder()), first);
  whole.ComeBack();
  EXPECT_TRUE(Copy());
  EXPECT_NE(SaveCopy::AllIn(Folder()), first);
  TakeLog();
}

/// As from a bad sector. Else the next damage would cost all that he has read since.
TEST_F(SafetyTest, ACopyThatCannotBeReadGivesWay) {
  Ask("user/init");
  // A folder with something in it can't be removed like a file, and a link to itself can't be
  // opened. Both have to give way, though the save itself hasn't changed since the last copy.
  const std::function<void(const fs::path&)> harms[] = {
      [](const fs::path& file) { fs::create_directories(file / "lost+found"); },
      [](const fs::path& file) { fs::create_symlink(file, file); }};
  for (const auto& harm : harms) {
    ASSERT_TRUE(Copy());
    const fs::path file = SaveCopy::AllIn(Folder()).front() / "zeph_user.db";
    fs::remove(file);
    harm(file);
    EXPECT_TRUE(Copy());
    ASSERT_EQ(SaveCopy::AllIn(Folder()).size(), 1u);
    EXPECT_TRUE(LocalDatabase::IsWhole(SaveCopy::AllIn(Folder()).front()));
  }
  TakeLog();
}

/// Where the disk is slow or full, he doesn't wait for the news.
TEST_F(SafetyTest, DamageIsFoundWithoutWriting) {
  Ask("user/init");
  const fs::path main = Folder() / "zeph_user.db";
  constexpr size_t page = 4096;
  // Fills the fourth page, bytes 12288 to 16383, with zeros. It has to be written before the limit
  // comes, which would stop this write, too.
  ASSERT_TRUE(WriteWhole(main, Bytes(main).replace(3 * page, page, page, '\0')));
  signal(SIGXFSZ, SIG_IGN);
  rlimit room{};
  getrlimit(RLIMIT_FSIZE, &room);
  const rlimit none{10, room.rlim_max};
  setrlimit(RLIMIT_FSIZE, &none);
  // With room for 10 bytes no copy can be written, so a failure to write would have come first if
  // the save were examined only afterwards.
  EXPECT_THROW(Copy(), SqliteDamage);
  setrlimit(RLIMIT_FSIZE, &room);
  signal(SIGXFSZ, SIG_DFL);
}

/// Nobody is led to the title for what a second look doesn't find.
TEST_F(SafetyTest, AReadThatFailsOnceIsNoDamage) {
  Ask("user/init");
  int failed = 0;
  for (bool hasFailed = true; hasFailed; failed += hasFailed) {
    // Without a copy there, each round has to read the whole save and make a new one.
    for (const fs::path& copy : SaveCopy::AllIn(Folder())) fs::remove_all(copy);
    const Disk disk(failed, Disk::Fault::Read);
    SaveKeeper::Instance()->Copy();
    Frames(2);
    hasFailed = disk.HasFailed();
    // A copy is there in spite of the failed read, so it was tried again rather than given up or
    // reported.
    EXPECT_EQ(SaveCopy::AllIn(Folder()).size(), 1u) << failed;
    ASSERT_FALSE(DialogManager::Instance()->IsShow()) << failed;
  }
  EXPECT_GT(failed, 20);
  TakeLog();
}

TEST_F(SafetyTest, WhoeverWantsHisSaveGoneGetsNothingBack) {
  const auto damage = [] { EXPECT_TRUE(WriteWhole(Folder() / "zeph_user.db", "sea water")); };
  // He deletes the files by hand, resets the game, or has the save put aside.
  const std::function<void()> ways[] = {[] {
                                          std::ranges::for_each(LocalDatabase::FilesIn(Folder()),
                                                                [](const fs::path& file) { fs::remove(file); });
                                        },
                                        [] { LocalAPI::UserReset(); }, [] { LocalDatabase::PutAside(Folder()); }};
  for (const auto& leave : ways) {
    Ask("user/init");
    ASSERT_TRUE(Copy());
    leave();
    EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
    EXPECT_EQ(See("SELECT * FROM user_status"), "");
    damage();
    // HasCopy would bring back the very save that he wanted gone. The copy from before he left
    // must no longer count.
    EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Damaged);
    LocalDatabase::PutAside(Folder());
  }
  // Without the main one he is asked, as ever.
  Ask("user/init");
  ASSERT_TRUE(Copy());
  fs::remove(Folder() / "zeph_user.db");
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Damaged);
  TakeLog();
}

/// Whoever brings a newer game may bring a damaged one.
TEST_F(SafetyTest, WhatTheGameItselfHasLostCostsNobodyHisSave) {
  using State = LocalDatabase::State;
  const fs::path ships = package.folder.path / "databases";
  MakeDatabases(ships / "played");
  // Keeps the installation as it was, so that each case can end with a new one.
  const TemporaryFolder whole;
  fs::copy(ships, whole.path, fs::copy_options::recursive);
  Ask("user/init");
  End(1100, {"1", "4"});
  Do("UPDATE user_quest_main SET user_id = 0");
  const std::string before = SeeAll();
  const Moment begun(Folder());
  const char *user = "zeph_user.db", *history = "zeph_history.db";
  const auto lose = [](const fs::path& file) { fs::remove(file); };
  const auto halve = [](const fs::path& file) { fs::resize_file(file, fs::file_size(file) / 2); };
  const auto loseBit = [](const fs::path& file) { Harm(file, "quest_id", "quest_ie"); };
  // older takes something from the save that only the shipped databases can give back. Where it is
  // empty, a lost or halved shipped file costs nothing; where it isn't, the game is at fault and
  // not the save.
  const struct {
    const char* file;
    std::function<void(const fs::path&)> harm;
    std::string older;
    State state;
  } cases[] = {{user, lose, "", State::Usable},
               {user, halve, "", State::Usable},
               {history, halve, "", State::Usable},
               {user, halve, "DROP TABLE user_content_release", State::GameDamaged},
               {user, lose, "ALTER TABLE user_quest_main DROP COLUMN user_id", State::GameDamaged},
               {history, halve, "DROP TABLE zeph_history.history_quest_member", State::GameDamaged},
               // The right name is the save's.
               {user, loseBit, "", State::GameDamaged}};
  for (const auto& [file, harm, older, state] : cases) {
    SCOPED_TRACE(std::string(file) + older);
    begun.ComeBack();
    // The older version number makes Examine compare the save with the shipped databases even
    // where nothing was dropped.
    Do("PRAGMA main.user_version = 7; PRAGMA zeph_history.user_version = 7;" + older);
    harm(ships / "new" / file);
    EXPECT_EQ(LocalDatabase::Examine(), state);
    // Beginning the history anew must not cost the choices, either, when the shipped one is
    // broken; the comparison below would show it.
    engine::Attempt("A new history", LocalDatabase::BeginHistoryAnew);
    // A new installation.
    fs::remove_all(ships);
    fs::copy(whole.path, ships, fs::copy_options::recursive);
    EXPECT_EQ(LocalDatabase::Examine(), State::Usable);
    EXPECT_EQ(SeeAll(), before);
  }
  // Nobody has begun yet, or nobody can begin anew.
  for (const char* left : {"", "sea water"}) {
    for (const fs::path& file : LocalDatabase::FilesIn(Folder())) fs::remove(file);
    if (*left) WriteWhole(Folder() / user, left);
    halve(ships / "new/zeph_user_common.db");
    // There is no save to lose, but no whole one to begin with, either. Damaged would send him to
    // a new beginning that can't work.
    EXPECT_EQ(LocalDatabase::Examine(), State::GameDamaged) << left;
  }
  TakeLog();
}

TEST_F(SafetyTest, OneLostBitInATextCostsNobodyHisSave) {
  Ask("user/init");
  Do("UPDATE user_status SET speech = CAST(x'E38288E3C28D' AS TEXT)");  // the second of よろ
  EXPECT_EQ(LocalDatabase::Examine(), LocalDatabase::State::Usable);
  // ろ is E3 82 8D, and one bit has made C2 of the 82. E3 then begins a character that doesn't go
  // on and is replaced by U+FFFD, while C2 8D is read as U+008D. The rest of the text and the
  // answer remain.
  EXPECT_EQ(Ask("user/data/list")["table"]["user_status"][0]["speech"], "よ\uFFFD\u008D");
}

}  // namespace
