#pragma once

namespace halvic_brex_rename {

class BrexError {
public:
    // The text for a code that a buffer or a record has returned.
    static const char* getErrorString(int code);
};

}  // namespace halvic_brex_rename
