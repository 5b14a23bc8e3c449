/*
 * Writes a surface as a PNG file: its pixels are gathered line by line as red, green and blue,
 * packed with zlib and put out as three chunks. Alpha is dropped.
 */
#include <SDL.h>
#include <zlib.h>

#include <fstream>
#include <string>
#include <vector>

#include "view/view.h"

namespace View {
namespace {

std::string BigEndian(unsigned long number) {
  std::string bytes;
  for (int shift = 24; shift >= 0; shift -= 8) bytes += char(number >> shift & 255);
  return bytes;
}

void WriteChunk(std::ofstream& file, std::string chunk) {
  auto sum = crc32(0, reinterpret_cast<const Bytef*>(chunk.data()), uInt(chunk.size()));
  // The length leaves out the four letters of the chunk's type, while the checksum includes them.
  file << BigEndian(chunk.size() - 4) << chunk << BigEndian(sum);
}

}  // namespace

bool WritePicture(const std::string& path, const SDL_Surface& surface) {
  std::string lines;
  for (int y = 0; y < surface.h; ++y) {
    lines += char(0);  // no filter
    auto* pixels =
        reinterpret_cast<const Uint32*>(static_cast<const char*>(surface.pixels) + y * surface.pitch);
    for (int x = 0; x < surface.w; ++x)
      for (int shift : {16, 8, 0}) lines += char(pixels[x] >> shift & 255);
  }
  // The upper limit makes room first; compress2 then sets size to what it really used, and the
  // string is cut to that.
  uLongf size = compressBound(uLong(lines.size()));
  std::string packed(size, 0);
  compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(lines.data()),
            uLong(lines.size()), 6);
  packed.resize(size);

  std::ofstream file(path, std::ios::binary);
  file << "\x89PNG\r\n\x1a\n";
  constexpr char kTrueColor[] = {8, 2, 0, 0, 0};
  WriteChunk(file, "IHDR" + BigEndian(surface.w) + BigEndian(surface.h) + std::string(kTrueColor, 5));
  WriteChunk(file, "IDAT" + packed);
  WriteChunk(file, "IEND");
  return bool(file.flush());
}

}  // namespace View
