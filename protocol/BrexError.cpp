/*
 * Gives the English text for a result code of the buffer classes, by using the negated code as an
 * index into a fixed table.
 */
#include "protocol/BrexError.h"

#include <iterator>

namespace halvic_brex_rename {

// The place in the table is the code: -8, which `writeBytes` returns for a null source, finds the
// ninth text. So new texts belong at the end, and moving one changes the meaning of its code. The
// texts are constants that the caller must not free.
const char* BrexError::getErrorString(int code) {
    static const char* const texts[] = {
        "no error",
        "available free space in buffer is not enough",
        "available data in buffer is not enough",
        "string length surpass defined size",
        "string length smaller than min string length",
        "string sizeinfo inconsistent with real length",
        "reffer value can not be minus",
        "reffer value bigger than count or size",
        "pointer-type argument is NULL",
        "cut-version is smaller than base-version",
        "cut-version not covers entry refered by versionindicator",
        "inet_ntoa failed when parse brex_ip_t",
        "value variable of brex_ip_t is invalid",
        "value variable of brex_time_t is invalid",
        "value variable of brex_date_t is invalid",
        "value variable of brex_datetime_t is invalid",
        "function 'localtime' or 'localtime_r' failed",
        "invalid hex-string length, must be an even number",
        "invalid hex-string format, each character must be a hex-digit",
        "NULL pointer as parameter",
        "cutVer from net-msg not in [BASEVERSION, CURRVERSION]",
        "string-formated value underflow or overflow",
        "failed to open file with read-mode",
        "failed to open file with write-mode",
        "failed to read data from file",
        "failed to write data into file",
        "failed to allocate heap memory",
        "failed to parse XML-formated data",
        "XML root-node is NOT what expected",
        "failed to parse integer or float from string",
        "specified macro name has NOT been defined",
    };
    // Positive codes count as success too.
    if (code > 0) return texts[0];
    // The cast keeps the comparison signed. The last entry belongs to -30; from -31 down the
    // answer is "unknown error", and the code is negated only once it is known to be in range.
    return code > -static_cast<int>(std::size(texts)) ? texts[-code] : "unknown error";
}

}  // namespace halvic_brex_rename
