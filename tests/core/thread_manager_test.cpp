/*
 * Checks a queue that runs jobs on a worker thread: their order, what happens when one throws,
 * what cancelling or destroying the queue does, and whether log lines from two workers collide. A
 * job runs, is marked as ended and has its callback called before the next one starts. The tests
 * lean on this order: they wait for a state set at the end and then read plain data that the
 * worker wrote.
 */
#include "core/thread_manager.h"

#include <gtest/gtest.h>

#include <chrono>
#include <future>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/log.h"

using Zeph::ThreadManager;
using Job = ThreadManager::Job;

namespace {

// Gives up after 20 seconds, so that a job that never ends fails the test instead of hanging it.
// The condition is asked once more at the end and must still hold then; a failure leaves this
// function but not the calling test.
void WaitFor(const std::function<bool()>& condition) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (!condition() && std::chrono::steady_clock::now() < end) std::this_thread::yield();
  ASSERT_TRUE(condition());
}

/// Holds a job back until the test lets it go, and says when it has begun.
struct Gate {
  // A promise can be fulfilled once, so a gate serves a single job.
  std::promise<void> begun, opened;
  void Pass() {
    begun.set_value();
    opened.get_future().wait();
  }
};

TEST(ThreadManagerTest, JobsRunOneByOneInTheirOrderEachWithItsCallback) {
  ThreadManager worker;
  std::vector<std::string> story;            // no lock: the order of the jobs is all that guards it
  for (int round = 0; round < 2; ++round) {  // the thread has ended between them
    std::shared_ptr<const Job> last;
    for (const std::string name : {"a", "b", "c"}) {
      last = worker.RequestWork([&](Job& job) { story.push_back(std::any_cast<std::string>(job.Dict["name"])); },
                                {{"name", name}},
                                [&](Job& job) {
                                  story.push_back(job.IsEnd ? "end" : "?");
                                  job.Count = 1;
                                });
    }
    // The callback sets Count last. Waiting for IsEnd would be too early, as it is already true
    // when the callback starts and the story still lacks its line.
    WaitFor([&] { return last->Count == 1; });
  }
  EXPECT_EQ(story,
            (std::vector<std::string>{"a", "end", "b", "end", "c", "end", "a", "end", "b", "end", "c", "end"}));
}

TEST(ThreadManagerTest, AJobThatThrowsHasFailedAndTheNextOneRuns) {
  std::vector<std::string> log;
  const auto before = engine::SetLogSink([&](engine::LogLevel, std::string_view text) { log.emplace_back(text); });
  ThreadManager worker;
  std::atomic<int> told = 0;
  const auto broken = worker.RequestWork([](Job&) { throw std::runtime_error("the disk is full"); }, {},
                                         [&](Job& job) { told = job.IsError ? 400 : 200; });
  const auto next = worker.RequestWork([](Job&) {});
  // The broken job's callback comes before the next job, so told is set once that one has ended.
  WaitFor([&] { return next->IsEnd.load(); });
  engine::SetLogSink(before);
  EXPECT_TRUE(broken->IsEnd);
  EXPECT_EQ(told, 400);
  EXPECT_FALSE(next->IsError);
  EXPECT_EQ(log, std::vector<std::string>{"A job: the disk is full"});
}

/// Whether somebody cancels or the owner goes: what runs ends as it would have, what waits never starts.
TEST(ThreadManagerTest, WhatRunsEndsAndWhatWaitsIsDropped) {
  for (const bool isOwnerGone : {false, true}) {
    auto worker = std::make_unique<ThreadManager>();
    // Shared with the jobs, because the running one goes on after its owner is gone.
    const auto gate = std::make_shared<Gate>();
    const auto record = std::make_shared<std::atomic<int>>(0);
    const auto running = worker->RequestWork([gate](Job&) { gate->Pass(); }, {}, [record](Job&) { *record = 200; });
    // Until the first job has begun it would count as waiting and be dropped too.
    gate->begun.get_future().wait();
    const auto waiting = worker->RequestWork([record](Job&) { *record = 1; });
    isOwnerGone ? worker.reset() : worker->Cancel();
    EXPECT_FALSE(running->IsEnd);
    gate->opened.set_value();
    WaitFor([&] { return *record == 200; });
    if (worker) {
      // A job queued after the cancel comes behind the dropped one, so its end shows that the
      // dropped one would have had its turn by now.
      const auto later = worker->RequestWork([](Job&) {});
      WaitFor([&] { return later->IsEnd.load(); });
    }
    EXPECT_EQ(*record, 200);
    EXPECT_FALSE(waiting->IsEnd);
  }
}

/// On a full disk several of them complain at once.
TEST(ThreadManagerTest, WorkersAreHeardOneAfterTheOther) {
  constexpr size_t each = 200;
  std::vector<std::string> log;  // no lock, as anybody's who listens
  const auto before = engine::SetLogSink([&](engine::LogLevel, std::string_view text) { log.emplace_back(text); });
  const auto complain = [](Job&) {
    for (size_t i = 0; i < each; ++i) engine::LogError("the disk is full");
  };
  ThreadManager one, other;
  const auto first = one.RequestWork(complain), second = other.RequestWork(complain);
  WaitFor([&] { return first->IsEnd && second->IsEnd; });
  engine::SetLogSink(before);
  EXPECT_EQ(log.size(), 2 * each);
}

}  // namespace
