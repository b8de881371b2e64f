/*
 * Forks the game into a child and talks with it over a pair of sockets, one line and one answer at
 * a time. The child stays in Play until an empty text tells it to end, while the parent waits in
 * Do for each answer. The answer carries the game's clock, which the parent keeps and the next
 * fork inherits, so time goes on from game to game.
 */
#include "stage/game_process.h"

#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "stage/line.h"
#include "stage/performer.h"

namespace {

constexpr char endOfMessage = '\0';

void Send(int channel, const std::string& text) {
  // The <= sends the zero byte behind the text, too. MSG_NOSIGNAL makes a vanished game an error
  // here instead of a SIGPIPE that would end the walk.
  for (size_t sent = 0; sent <= text.size();) {
    const ssize_t count = send(channel, text.c_str() + sent, text.size() + 1 - sent, MSG_NOSIGNAL);
    if (count <= 0) throw std::runtime_error("the game has gone");
    sent += static_cast<size_t>(count);
  }
}

std::string Receive(int channel) {
  std::string text;
  for (char sign; read(channel, &sign, 1) == 1;) {
    if (sign == endOfMessage) return text;
    text += sign;
  }
  throw std::runtime_error("the game has gone");
}

}  // namespace

void GameProcess::Open(const std::filesystem::path& home, const std::string& page) {
  if (!Close()) throw std::runtime_error("the game before this one broke off at its end");
  int ends[2];
  if (socketpair(AF_UNIX, SOCK_STREAM, 0, ends) != 0) throw std::runtime_error("no way to talk to the game");
  // What is still buffered would otherwise be copied by the fork and printed twice.
  std::fflush(nullptr);
  process = fork();
  if (process < 0) throw std::runtime_error("the game can't be started");
  if (process == 0) {
    close(ends[0]);
    channel = ends[1];
    Play(home, page);
  }
  // As long as the parent held this end, Receive wouldn't see the child's death as an end of the
  // stream.
  close(ends[1]);
  channel = ends[0];
}

void GameProcess::Play(const std::filesystem::path& home, const std::string& page) const {
  int result = 0;
  try {
    Performer performer({home, page, screen, clock});
    for (;;) {
      const std::string line = Receive(channel);
      if (line.empty()) break;
      std::string answer;
      try {
        line == hearing ? performer.HearNoError() : performer.Do(Line::Read(line));
      } catch (const std::exception& failure) {
        answer = failure.what();
      }
      Send(channel, std::to_string(performer.Clock()) + " " + answer);
    }
    performer.HearNoError();
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    result = 1;
  }
  std::fflush(nullptr);
  std::exit(result);
}

std::string GameProcess::Do(const std::string& line) {
  try {
    Send(channel, line);
    const std::string answer = Receive(channel);
    const size_t space = answer.find(' ');
    clock = std::strtod(answer.c_str(), nullptr);
    // "12.5 " sets the clock to 12.5 and leaves an empty answer.
    return answer.substr(space + 1);
  } catch (const std::exception&) {
    Forget();
    return "the game has crashed";
  }
}

bool GameProcess::Close() {
  if (!IsRunning()) return true;
  try {
    Send(channel, "");
  } catch (const std::exception&) {
  }
  return Forget();
}

void GameProcess::Kill() {
  if (!IsRunning()) throw std::runtime_error("no game is running");
  kill(process, SIGKILL);
  Forget();
}

bool GameProcess::Forget() {
  int status = 0;
  waitpid(process, &status, 0);
  close(channel);
  process = 0;
  channel = -1;
  // Zero means that the child exited with 0; a signal gives another status.
  return status == 0;
}
