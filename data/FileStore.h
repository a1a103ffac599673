#pragma once

#include <string>

// The addresses where players' voice messages are stored, from "Table/serverConfig.xml". `backup` is empty when
// there is none.
struct FileStoreAddresses {
    std::string address, backup;
};
FileStoreAddresses readFileStoreAddresses();
