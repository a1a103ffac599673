/*
 * Packs files into a zip archive in memory with libzip and returns its bytes.
 */
#include "tests/support/Zip.h"

#include <zip.h>

std::string zipOf(const std::map<std::string, std::string>& files) {
    zip_source_t* bytes = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    // zip_close drops the archive's reference to the source; this extra one keeps the bytes
    // readable until zip_source_free.
    zip_source_keep(bytes);
    zip_t* archive = zip_open_from_source(bytes, ZIP_TRUNCATE, nullptr);
    for (auto& [name, content] : files) {
        zip_file_add(archive, name.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0), 0);
    }
    zip_close(archive);

    zip_stat_t about;
    zip_source_stat(bytes, &about);
    std::string result(about.size, '\0');
    zip_source_open(bytes);
    zip_source_read(bytes, result.data(), result.size());
    zip_source_close(bytes);
    zip_source_free(bytes);
    return result;
}
