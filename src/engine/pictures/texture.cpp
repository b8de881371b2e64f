/*
 * Brings pictures from files or bytes into GL textures, and frees them when they are no longer
 * drawn. A texture from a file starts with its size alone; IsReadable puts it on a list,
 * ReadWanted decodes what is listed, and Handle uploads the pixels and gives them up. ReadAhead
 * starts the same path early on a worker, and SendAhead spreads its uploads over several pictures.
 * The static lists have no lock: workers may only decode, while GL and the lists belong to one
 * thread.
 */
#include "engine/pictures/texture.h"

#include <GLES3/gl3.h>
#include <SDL_image.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <map>
#include <set>
#include <stdexcept>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/picture_size.h"
#include "engine/store/package.h"

namespace engine {
namespace {

// Counts the calls of BeginPicture. A texture whose lastPicture equals it has been asked for since
// the latest call.
unsigned long picture = 0;
/// When the old ones go; 0 while nobody has asked.
unsigned long freedAfter = 0;

/// Pictures are read by several threads.
size_t NewLook() {
  static std::atomic<size_t> last = 0;
  return ++last;
}

/// Those that take memory. Never freed: a texture may end after every other static thing.
std::set<Texture*>& Held() {
  static auto& textures = *new std::set<Texture*>;
  return textures;
}

/// For the page that comes.
std::vector<std::shared_ptr<Texture>>& Ahead() {
  static auto& textures = *new std::vector<std::shared_ptr<Texture>>;
  return textures;
}

// Weak, so that the list lets a texture end with its last owner, while FromFile can still share a
// living one.
std::map<std::string, std::weak_ptr<Texture>>& Files() {
  static auto& textures = *new std::map<std::string, std::weak_ptr<Texture>>;
  return textures;
}

/// Files to read before the picture can be drawn.
std::vector<Texture*>& Wanted() {
  static auto& textures = *new std::vector<Texture*>;
  return textures;
}

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

/// Answers whether nothing shines through.
bool Premultiply(std::vector<uint8_t>& pixels) {
  uint8_t least = 255;
  for (size_t i = 0; i < pixels.size(); i += 4) {
    uint8_t* pixel = &pixels[i];
    const unsigned alpha = pixel[3];
    if (alpha == 255) continue;
    least = std::min(least, pixel[3]);
    for (int part = 0; part < 3; ++part) {
      const unsigned product = pixel[part] * alpha + 128;
      // Divides by 255 with rounding, without a division: 200 at alpha 128 gives 25728, then
      // (25728 + 100) >> 8 = 100.
      pixel[part] = static_cast<uint8_t>((product + (product >> 8)) >> 8);
    }
  }
  return least == 255;
}

}  // namespace

// Runs on workers too, so it must not touch GL or the lists. A JPEG inside a stored picture brings
// its own width and height, which Take later compares with the announced ones.
StoredPicture Texture::Decode(std::string_view encoded) {
  if (!StoredPicture::Is(encoded)) return DecodeForeign(encoded);
  StoredPicture stored = StoredPicture::Read(encoded);
  return stored.jpeg.empty() ? std::move(stored) : DecodeForeign(stored.jpeg);
}

/// The package's own are checked; what comes from elsewhere may claim any size.
StoredPicture Texture::DecodeForeign(std::string_view encoded) {
  [[maybe_unused]] static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);  // by one thread alone
  // The claim is read from the head alone, so an oversized picture is refused before SDL makes
  // room for it.
  const auto size = PictureSize::Claimed(encoded);
  if (!size) throw std::runtime_error("it is no picture");
  if (std::max(size->width, size->height) > StoredPicture::LONGEST_SIDE)
    throw std::runtime_error("it is larger than any screen");
  const Surface read(IMG_Load_RW(SDL_RWFromConstMem(encoded.data(), static_cast<int>(encoded.size())), 1),
                     SDL_FreeSurface);
  if (!read) throw std::runtime_error(SDL_GetError());
  StoredPicture decoded{.width = read->w, .height = read->h};
  decoded.pixels.resize(static_cast<size_t>(read->w) * read->h * 4);
  // This surface has no memory of its own: the blit writes straight into the decoded pixels, which
  // must not be resized while it lives.
  const Surface target(SDL_CreateRGBSurfaceWithFormatFrom(decoded.pixels.data(), read->w, read->h, 32, read->w * 4,
                                                          SDL_PIXELFORMAT_RGBA32),
                       SDL_FreeSurface);
  // Blending would multiply the colours by alpha here already, and Premultiply would do it a
  // second time.
  SDL_SetSurfaceBlendMode(read.get(), SDL_BLENDMODE_NONE);
  if (!target || SDL_BlitSurface(read.get(), nullptr, target.get(), nullptr) != 0) {
    throw std::runtime_error(SDL_GetError());
  }
  decoded.isOpaque = Premultiply(decoded.pixels);
  return decoded;
}

Texture::Texture() : look(NewLook()) {}

std::shared_ptr<Texture> Texture::FromFile(const std::string& file, int width, int height) {
  auto& known = Files()[file];
  // A living texture keeps the size it was first announced with; the new width and height are
  // ignored.
  if (auto same = known.lock()) return same;
  std::shared_ptr<Texture> made(new Texture);
  known = made;
  made->file = file;
  made->width = width;
  made->height = height;
  return made;
}

std::shared_ptr<Texture> Texture::FromPixels(int width, int height, Format format, std::vector<uint8_t> pixels) {
  std::shared_ptr<Texture> made(new Texture);
  made->width = width;
  made->height = height;
  made->format = format;
  made->pixels = std::move(pixels);
  // Missing pixels become zeros, so the upload finds as many bytes as it reads; an empty list
  // makes a transparent picture.
  made->pixels.resize(static_cast<size_t>(width) * height * (format == Format::Color ? 4 : 1));
  return made;
}

std::shared_ptr<Texture> Texture::FromEncoded(std::string_view encoded) {
  std::shared_ptr<Texture> made;
  Attempt("Picture", [&] {
    StoredPicture read = Decode(encoded);
    made = FromPixels(read.width, read.height, Format::Color, std::move(read.pixels));
    made->isOpaque = read.isOpaque;
  });
  return made;
}

// Keeps the packed bytes, so that the pixels can be decoded again after Free. It isn't entered in
// Files: two textures with one name stay apart. Bytes without a stored head are decoded at once.
std::shared_ptr<Texture> Texture::FromPacked(const std::string& name, std::string encoded) {
  const StoredPicture head = StoredPicture::ReadHead(encoded);
  if (head.width == 0 || head.height == 0) return FromEncoded(encoded);
  std::shared_ptr<Texture> made(new Texture);
  made->file = name;
  made->packed = std::make_shared<const std::string>(std::move(encoded));
  made->width = head.width;
  made->height = head.height;
  return made;
}

Texture::~Texture() {
  if (!isListed) return;  // nobody has drawn it yet: a worker may end it
  Free();
  // The list holds plain pointers, and ReadWanted would follow this one after its end.
  std::erase(Wanted(), this);
}

void Texture::Free() {
  if (handle) glDeleteTextures(1, &handle);
  handle = 0;
  // Pixels without a file are the only copy, so they stay.
  if (!file.empty()) std::vector<uint8_t>().swap(pixels);
  // Letting go of a future from std::async waits until its thread has finished.
  coming = {};
  Held().erase(this);
}

bool Texture::IsReadable() {
  // Asking counts as use, even when the answer is no: this is what protects a texture from FreeOld
  // and PutAway.
  lastPicture = picture;
  if (handle || !pixels.empty()) return true;
  auto& wanted = Wanted();
  const bool isNew = std::find(wanted.begin(), wanted.end(), this) == wanted.end();
  // A file that failed isn't asked for again, and one that is listed already isn't listed twice.
  if (!isFailed && !file.empty() && isNew) {
    wanted.push_back(this);
    isListed = true;
  }
  return false;
}

void Texture::Hold() {
  Held().insert(this);
  isListed = true;
}

void Texture::BeginReading(std::launch way) {
  if (coming.valid()) return;
  Hold();
  // The task gets copies of the name and the packed bytes' pointer, and never the texture itself;
  // only the package is shared by reference.
  coming = std::async(way, [&package = App::Get().package, name = file, known = packed] {
    if (known) return Decode(*known);
    const auto encoded = package.Read(name);
    if (!encoded) throw std::runtime_error("there is no such file");
    return Decode(*encoded);
  });
}

void Texture::EndReading() {
  // The future is emptied before its result is taken, so a failed reading leaves nothing behind.
  // An error thrown in the worker comes out of get() here.
  isFailed = !Attempt("Picture " + file, [this] { Take(std::exchange(coming, {}).get()); });
}

void Texture::ReadAhead(const std::shared_ptr<Texture>& texture) {
  if (!texture || texture->file.empty() || texture->isFailed) return;
  // The list shares ownership, so the texture lives on until the list is cleared, even if nobody
  // else holds it yet.
  if (std::ranges::find(Ahead(), texture) == Ahead().end()) Ahead().push_back(texture);
  if (!texture->handle && texture->pixels.empty()) texture->BeginReading(std::launch::async);
}

bool Texture::IsBeingRead() const {
  return coming.valid() && coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

bool Texture::PutAway() {
  if (file.empty()) return true;  // nothing would bring them back
  const bool isSeen = picture != 0 && lastPicture == picture;
  if (isSeen || IsBeingRead()) return false;  // nobody waits for one that is on its way
  Free();
  std::erase_if(Ahead(), [this](const auto& each) { return each.get() == this; });
  return true;
}

bool Texture::ReadWanted() {
  const auto textures = std::exchange(Wanted(), {});
  // Several are all started before the first is waited for, so they decode side by side. A single
  // one is deferred and decoded by EndReading on this thread, which saves starting another.
  const auto way = textures.size() > 1 ? std::launch::async : std::launch::deferred;
  for (Texture* texture : textures) texture->BeginReading(way);
  for (Texture* texture : textures) texture->EndReading();
  return !textures.empty();
}

void Texture::Take(StoredPicture read) {
  if (read.width != width || read.height != height) throw std::runtime_error("it has another size than expected");
  pixels = std::move(read.pixels);
  isOpaque = read.isOpaque;
  // The last chance for this: Handle gives the pixels up after the upload.
  for (Part& part : watched) part.color = FindColor(part.pixels);
}

void Texture::Watch(const Box& part) { watched.push_back({part, {}}); }

// None as well for a part that wasn't watched, has more than one colour, or hasn't been read yet.
// The box must equal the watched one exactly.
std::optional<Color> Texture::ColorOf(const Box& part) const {
  const auto found =
      std::find_if(watched.begin(), watched.end(), [&](const Part& each) { return each.pixels == part; });
  return found == watched.end() ? std::nullopt : found->color;
}

std::optional<Color> Texture::FindColor(const Box& part) const {
  // A damaged list may have parts that no picture has.
  const bool isInside = part.left >= 0 && part.bottom >= 0 && part.right <= static_cast<float>(width) &&
                        part.top <= static_cast<float>(height);
  if (part.IsEmpty() || !isInside) return std::nullopt;
  const auto pixelAt = [this](int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * 4]; };
  const auto left = static_cast<int>(part.left), top = static_cast<int>(part.bottom);
  const uint8_t* first = pixelAt(left, top);
  for (int y = top; y < static_cast<int>(part.top); ++y) {
    for (int x = left; x < static_cast<int>(part.right); ++x) {
      if (!std::equal(first, first + 4, pixelAt(x, y))) return std::nullopt;
    }
  }
  // Undoes the premultiplication; the 1 avoids a division by zero for clear pixels. Bytes 100, 50,
  // 0, 200 give red 0.5, green 0.25, blue 0 and alpha 0.78.
  const float alpha = std::max<float>(first[3], 1);
  return Color{first[0] / alpha, first[1] / alpha, first[2] / alpha, first[3] / 255.f};
}

unsigned Texture::Handle() {
  // Whoever didn't ask beforehand waits here, for everything else on the list too. After a failed
  // reading there are neither pixels nor a handle, and the answer is 0.
  if (!IsReadable()) ReadWanted();
  if (pixels.empty()) return handle;
  if (!handle) Allocate();
  glBindTexture(GL_TEXTURE_2D, handle);
  // Rows lie close together. By default GL rounds each up to four bytes, and would step 8 bytes
  // for a coverage row of 5.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, width, height, format == Format::Color ? GL_RGBA : GL_RED,
                  GL_UNSIGNED_BYTE, pixels.data());
  std::vector<uint8_t>().swap(pixels);  // an assignment would keep the memory
  return handle;
}

void Texture::Allocate() {
  const bool isColor = format == Format::Color;
  glGenTextures(1, &handle);
  glBindTexture(GL_TEXTURE_2D, handle);
  glTexImage2D(GL_TEXTURE_2D, 0, isColor ? GL_RGBA8 : GL_R8, width, height, 0, isColor ? GL_RGBA : GL_RED,
               GL_UNSIGNED_BYTE, nullptr);
  for (const GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
    glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
  }
  // The default filter expects smaller copies of the texture, and without them it would count as
  // incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  if (!isColor) {  // coverage is premultiplied white: one shader draws both
    for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) {
      glTexParameteri(GL_TEXTURE_2D, part, GL_RED);
    }
  }
  Hold();
}

// Before there is a handle the part goes into the waiting pixels, afterwards straight to GL. It
// has to lie inside the texture, with its rows close together.
void Texture::Update(int x, int y, int partWidth, int partHeight, const uint8_t* part) {
  const bool isColor = format == Format::Color;
  if (isColor) look = NewLook();
  if (handle) {
    glBindTexture(GL_TEXTURE_2D, handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, partWidth, partHeight, isColor ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE,
                    part);
    return;
  }
  const size_t pixelSize = isColor ? 4 : 1;
  for (int row = 0; row < partHeight; ++row) {
    // Row 0 of a part at x 2, y 1 in a colour texture 10 wide starts at byte (1 * 10 + 2) * 4 =
    // 48.
    std::copy_n(part + row * partWidth * pixelSize, partWidth * pixelSize,
                pixels.begin() + static_cast<std::ptrdiff_t>(((y + row) * width + x) * pixelSize));
  }
}

void Texture::BeginPicture(bool isDrawn) {
  // Freeing comes before the counter moves on: until then lastPicture still matches for what the
  // picture just ended has used. Afterwards everything would look unused.
  if (freedAfter != 0 && picture >= freedAfter) FreeOld();
  if (isDrawn) SendAhead();
  ++picture;
}

/// A few millions of bytes a picture: all at once would hold up the page. Room for a texture takes as long as
/// filling it.
void Texture::SendAhead() {
  constexpr size_t most = 6'000'000;
  size_t sent = 0;
  for (const auto& texture : Ahead()) {
    if (texture->IsBeingRead()) continue;
    if (texture->coming.valid()) texture->EndReading();
    // The first turn makes room, the second uploads and empties the pixels, and each counts in
    // full. With 4 million bytes both fit into one picture; with 8 million, the upload waits for
    // the next one.
    while (!texture->pixels.empty() && sent < most) {
      sent += texture->pixels.size();
      texture->handle ? void(texture->Handle()) : texture->Allocate();
    }
  }
}

void Texture::FreeUnused() {
  constexpr unsigned long patience = 6;
  // Asked at picture 100, the freeing happens once the counter has reached 106. Asking again in
  // between puts it off.
  freedAfter = picture + patience;
}

void Texture::FreeOld() {
  freedAfter = 0;
  // What was read ahead is spared this once, though not drawn yet. Holding it here also keeps its
  // textures alive during the loop.
  const auto kept = std::exchange(Ahead(), {});
  const auto isKept = [&](const Texture* texture) {
    return std::ranges::any_of(kept, [&](const auto& each) { return each.get() == texture; });
  };
  // A copy, because Free takes textures out of the set.
  const auto present = Held();
  for (Texture* texture : present) {
    if (texture->lastPicture != picture && !texture->file.empty() && !isKept(texture)) texture->Free();
  }
}

void Texture::ForgetFiles() {
  Ahead().clear();
  Files().clear();
}

void Texture::ForgetAll() {
  // Nothing is deleted in GL, so this suits only a context whose textures are gone already. It
  // comes before the list ahead is cleared, so that textures ending there don't call GL. Those
  // with a file are read again when next asked for.
  for (Texture* texture : Held()) texture->handle = 0;
  std::erase_if(Held(), [](const Texture* texture) { return texture->file.empty(); });
  Ahead().clear();
}

}  // namespace engine
