/*
 * Takes a folder's lock in a forked process, then kills that process to see the lock freed without
 * its destructor running.
 */
#include "engine/store/folder_lock.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "tests/support/temporary_folder.h"

using engine::FolderLock;

namespace {

TEST(FolderLock, KeepsOthersOutForAsLongAsItsProcessLives) {
  const TemporaryFolder folder;
  int ends[2];
  ASSERT_EQ(pipe(ends), 0);
  const pid_t other = fork();
  if (other == 0) {
    const FolderLock theirs(folder.path / "home");
    // One byte through the pipe says that the lock is taken; without it the parent could come
    // first and get it.
    const bool isTold = write(ends[1], "", 1) == 1;
    for (; isTold;) pause();
    _exit(1);
  }
  char told = 0;
  ASSERT_EQ(read(ends[0], &told, 1), 1);
  EXPECT_FALSE(FolderLock(folder.path / "home").IsOurs());
  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
  EXPECT_TRUE(FolderLock(folder.path / "home").IsOurs());
}

TEST(FolderLock, WhereThereIsNoneTheGameBeginsAllTheSame) { EXPECT_TRUE(FolderLock("/proc/nowhere").IsOurs()); }

}  // namespace
