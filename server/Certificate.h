#pragma once

#include <openssl/ssl.h>

#include <memory>
#include <string>

namespace server {

// A certificate for this machine's own addresses, made anew at each start. Its key never leaves the memory, so
// that whoever starts the game has one, whoever built it; and it counts whatever the clock says.
class Certificate {
public:
    Certificate();

    EVP_PKEY* key() const { return key_.get(); }
    X509* get() const { return certificate_.get(); }
    std::string text() const;  // for those who are to trust it

private:
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key_;
    std::unique_ptr<X509, decltype(&X509_free)> certificate_;
};

}  // namespace server
