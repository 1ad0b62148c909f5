/*
 * Reads PNG and JPEG pictures from memory into 8-bit RGBA. load() and decode() differ in where the
 * bytes come from and how many pixels they allow; both end in read(), which tries the PNG reader
 * and then the JPEG reader on the same bytes. A reader returns false on bytes it can't decode,
 * while a picture over the limit throws at once, so that no second reader is tried. Each reader
 * owns its decoder and frees it in the destructor, on every one of these ways out.
 */
#include "engine/draw/draw.hpp"
#include <csetjmp>
#include <cstdio>
#include <cstring>
#include <fmt/core.h>
#include <fstream>
#include <jpeglib.h>
#include <png.h>

// Each decoder is asked for the size before it may take memory. Both report faults by a long jump, so the functions
// that call them hold nothing that needs a destructor.

namespace {

using Bytes = std::span<const std::byte>;

constexpr double most_of_a_download = 16e6, most_of_a_file = 256e6; // pixels

void make_room(Image &image, unsigned w, unsigned h, double most_pixels) {
    // Multiplied as double, since two large unsigned sides could wrap around to a small product.
    if (double(w) * h > most_pixels)
        throw std::runtime_error("The picture is too large");
    image = {int(w), int(h), std::vector<uint8_t>(size_t(w) * h * 4)};
}

uint8_t *row_of(Image &image, size_t y) { return &image.rgba[y * size_t(image.w) * 4]; }

class PngReader {
  public:
    explicit PngReader(Bytes file) : rest(file) {}
    ~PngReader() { png_destroy_read_struct(&png, &info, nullptr); }

    bool read(Image &image, double most_pixels) {
        // Faults in the calls below come back to this line with a value other than 0. The image
        // may be half filled by then; the next reader replaces it in make_room().
        if (setjmp(png_jmpbuf(png)))
            return false;
        png_set_read_fn(png, &rest, take);
        png_set_keep_unknown_chunks(png, PNG_HANDLE_CHUNK_NEVER, nullptr, -1); // packed texts can be of any size
        png_read_info(png, info);
        make_room(image, png_get_image_width(png, info), png_get_image_height(png, info), most_pixels);
        // These four bring each kind of PNG to the four bytes a pixel that row_of() counts on:
        // palettes and small depths are expanded, 16 bits cut to 8, gray tripled, and a missing
        // alpha set to 255.
        png_set_expand(png);
        png_set_strip_16(png);
        png_set_gray_to_rgb(png);
        png_set_add_alpha(png, 0xFF, PNG_FILLER_AFTER);
        // An interlaced file takes 7 passes. Each adds some pixels to the rows of the pass before,
        // so the same rows are handed in again.
        const int passes = png_set_interlace_handling(png);
        png_read_update_info(png, info);
        for (int pass = 0; pass < passes; pass++)
            for (int y = 0; y < image.h; y++)
                png_read_row(png, row_of(image, y), nullptr);
        return true;
    }

  private:
    // Must stay at its place while the decoder lives: take() gets a pointer to it and moves it on
    // past the bytes already read.
    Bytes rest;
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, fail, [](png_structp, const char *) {});
    // Declared after png, because members are made in this order and info needs png.
    png_infop info = png_create_info_struct(png);

    static void fail(png_structp png, const char *) { png_longjmp(png, 1); }
    static void take(png_structp png, png_bytep to, size_t size) {
        Bytes &rest = *static_cast<Bytes *>(png_get_io_ptr(png));
        // A file that ends too early counts as a fault like the others.
        if (size > rest.size())
            png_longjmp(png, 1);
        std::memcpy(to, rest.data(), size);
        rest = rest.subspan(size);
    }
};

class JpegReader {
  public:
    explicit JpegReader(Bytes file) : file(file) {
        jpeg.err = jpeg_std_error(&errors);
        jpeg.client_data = this;
        // The library's own error_exit would end the whole program.
        errors.error_exit = fail;
        errors.output_message = [](j_common_ptr) {};
    }
    ~JpegReader() { jpeg_destroy_decompress(&jpeg); }

    bool read(Image &image, double most_pixels) {
        if (setjmp(failed))
            return false;
        jpeg_create_decompress(&jpeg);
        // Set only now, as jpeg_create_decompress() clears the struct except for err and
        // client_data.
        jpeg.progress = &progress;
        jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char *>(file.data()), file.size());
        jpeg_read_header(&jpeg, true);
        make_room(image, jpeg.image_width, jpeg.image_height, most_pixels);
        jpeg.out_color_space = JCS_EXT_RGBA;
        jpeg_start_decompress(&jpeg);
        // jpeg_read_scanlines() itself moves output_scanline on.
        while (jpeg.output_scanline < jpeg.output_height) {
            uint8_t *row = row_of(image, jpeg.output_scanline);
            jpeg_read_scanlines(&jpeg, &row, 1);
        }
        return true;
    }

  private:
    static constexpr int most_scans = 32; // each goes over all pixels, however few bytes it has
    Bytes file;
    jpeg_decompress_struct jpeg{};
    jpeg_error_mgr errors{};
    jpeg_progress_mgr progress{.progress_monitor = watch};
    std::jmp_buf failed;

    static void fail(j_common_ptr jpeg) { std::longjmp(static_cast<JpegReader *>(jpeg->client_data)->failed, 1); }
    // Called by the library again and again while it decodes. Scan 32 still passes; scan 33 ends
    // the reading as a fault.
    static void watch(j_common_ptr jpeg) {
        if (static_cast<JpegReader *>(jpeg->client_data)->jpeg.input_scan_number > most_scans)
            fail(jpeg);
    }
};

Image read(Bytes file, double most_pixels, std::string_view name) {
    Image image;
    if (!PngReader(file).read(image, most_pixels) && !JpegReader(file).read(image, most_pixels))
        throw std::runtime_error(fmt::format("{} is no readable PNG or JPEG picture", name));
    return image;
}

} // namespace

Image Image::load(const std::filesystem::path &path) {
    std::ifstream file(path, std::ios::binary);
    if (!file)
        throw std::runtime_error(fmt::format("Can't open the picture {}", path.string()));
    const std::string bytes(std::istreambuf_iterator<char>(file), {});
    return read(std::as_bytes(std::span(bytes)), most_of_a_file, path.string());
}

Image Image::decode(std::span<const std::byte> file) { return read(file, most_of_a_download, "The picture"); }
