#pragma once

#include <chrono>

#include "net/server_config.h"
#include "scenario/stage/resource_load.h"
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

  /// Until there is an answer or a dialog.
  void Wait() {
    Await([this] { return !noted.empty() || Dialog(); });
    Run(0.5);
  }

  LoopbackServer server;
};
