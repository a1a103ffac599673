#pragma once

#include <openssl/bn.h>

#include <cstdint>
#include <memory>
#include <vector>

struct BigNumberDeleter {
    void operator()(BIGNUM* number) const { BN_clear_free(number); }
};
using BigNumber = std::unique_ptr<BIGNUM, BigNumberDeleter>;

// One side's half of a Diffie-Hellman agreement with the generator 2.
struct tagLYNDDH {
    BigNumber prime;
    BigNumber secret;
    BigNumber open;  // what the peer may see
};

// The prime is hexadecimal text of 1 to 64 bytes. 0 or a code of the connection client.
int lyndapi_dh_create(const char* prime, std::unique_ptr<tagLYNDDH>& dh);
std::vector<uint8_t> lyndapi_dh_public(const tagLYNDDH& dh);
// The secret that both sides share. Empty when the peer's value is none that the agreement allows.
std::vector<uint8_t> lyndapi_dh_agree(const tagLYNDDH& dh, const uint8_t* peer, int length);
