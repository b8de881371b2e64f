#pragma once

#include <chrono>
#include <thread>

#include "net/server_config.h"
#include "scenario/page/resource_load.h"
#include "tests/net/loopback_server.h"
#include "tests/net/request_fixture.h"
#include "unplayed/net/server_transport.h"

/// The game with a server.
class ServerFixture : public RequestFixture {
 protected:
  ServerFixture() {
    Zeph::ServerConfig::serverList.insert_or_assign(
        Zeph::ServerConfig::ServerType::RELEASE,
        Zeph::ServerConfig::ServerInfo(server.address, "api/", server.address + "{0}{1}{2}"));
    Zeph::ServerTransport::Start();
  }
  ~ServerFixture() override {
    Zeph::ServerConfig::serverList.erase(Zeph::ServerConfig::ServerType::RELEASE);
    Zeph::ServerTransport::patience = std::chrono::seconds(30);
    Zeph::Novel::ResourceLoad::fetch = {};
  }

  /// The server and the workers take real time.
  void Await(const std::function<bool()>& holds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (!holds() && std::chrono::steady_clock::now() < end) {
      Frames(1);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(holds());
  }
  /// Until there is an answer or a dialog.
  void Wait() {
    Await([this] { return !noted.empty() || Dialog(); });
    Run(0.5);
  }

  LoopbackServer server;
};
