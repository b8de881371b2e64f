#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

/// A web server for one client, on this machine only. It notes each request and answers as it is told.
class LoopbackServer {
 public:
  struct Reply {
    int status = 200;
    std::string body{};
    std::string header{};  // one more line
    bool isSilent = false;
    bool isEndless = false;  // the body comes again and again
  };
  struct Request {
    std::string head;
    std::string body;
  };

  LoopbackServer() {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(place);
    bind(door, reinterpret_cast<sockaddr*>(&place), size);
    listen(door, 8);
    getsockname(door, reinterpret_cast<sockaddr*>(&place), &size);
    address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
    worker = std::thread([this] { Serve(); });
  }
  ~LoopbackServer() {
    shutdown(door, SHUT_RDWR);
    worker.join();
    close(door);
  }

  /// Every request, or those for a file of this name.
  void Answer(Reply next, const std::string& name = {}) {
    const std::lock_guard lock(sync);
    replies[name] = std::move(next);
  }
  std::vector<Request> TakeRequests() {
    const std::lock_guard lock(sync);
    return std::exchange(requests, {});
  }

  std::string address;

 private:
  void Serve() {
    for (int guest; (guest = accept(door, nullptr, nullptr)) >= 0; close(guest)) {
      Request request = Read(guest);
      std::unique_lock lock(sync);
      requests.push_back(std::move(request));
      const Reply now = ReplyTo(requests.back().head);
      lock.unlock();
      if (now.isSilent) {
        char rest;
        while (read(guest, &rest, 1) > 0) continue;  // until he gives up
        continue;
      }
      const std::string length = now.isEndless ? "" : "Content-Length: " + std::to_string(now.body.size()) + "\r\n";
      const std::string text = "HTTP/1.1 " + std::to_string(now.status) + " -\r\nConnection: close\r\n" + length +
                               now.header + "\r\n" + now.body;
      bool isHeard = send(guest, text.data(), text.size(), MSG_NOSIGNAL) > 0;
      while (now.isEndless && isHeard) isHeard = send(guest, now.body.data(), now.body.size(), MSG_NOSIGNAL) > 0;
    }
  }

  Reply ReplyTo(const std::string& head) {
    for (const auto& [name, reply] : replies) {
      if (!name.empty() && head.find("/" + name + " ") != head.npos) return reply;
    }
    return replies[""];
  }

  static Request Read(int guest) {
    std::string text;
    size_t whole = std::string::npos;
    char piece[4096];
    while (text.size() < whole) {
      const ssize_t count = read(guest, piece, sizeof(piece));
      if (count <= 0) break;
      text.append(piece, static_cast<size_t>(count));
      const size_t end = text.find("\r\n\r\n");
      if (end == std::string::npos) continue;
      const size_t length = text.find("Content-Length: ");
      whole = end + 4 + (length < end ? std::stoul(text.substr(length + 16)) : 0);
    }
    const size_t end = text.find("\r\n\r\n");
    return {text.substr(0, end), end == std::string::npos ? "" : text.substr(end + 4)};
  }

  const int door = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  std::thread worker;
  std::mutex sync;
  std::map<std::string, Reply> replies;
  std::vector<Request> requests;
};
