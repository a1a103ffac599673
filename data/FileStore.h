#pragma once

#include <string>

// Where players' voices lie, as "Table/serverConfig.xml" says. Without a backup its address is empty.
struct FileStoreAddresses {
    std::string address, backup;
};
FileStoreAddresses readFileStoreAddresses();
