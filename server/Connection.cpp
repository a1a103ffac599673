/*
 * Serves one client over a socket: takes LYND frames apart, agrees on a key, checks the login, and
 * passes each decrypted and decompressed payload to a callback. The owner calls step() again and
 * again; it reads, handles whole frames and writes without blocking, and returns false when the
 * connection is to be dropped. What goes out is encrypted, numbered and queued in sendFrame, and
 * the queue is emptied by write() in the same or a later step. Data is accepted once the login has
 * been answered. The link can carry a fault to be played to the client, which is then applied to
 * the next outgoing frame that it concerns.
 */
#include "server/Connection.h"

#include <lz4.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <openssl/rand.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <utility>

#include "connection/LyndApi.h"
#include "engine/core/Log.h"
#include "server/LoginCheck.h"

using records::BrexReadBuf;
using records::BrexWriteBuf;

namespace server {

namespace {

// In bytes. An MD5 digest has the same size, which agreeOnKey relies on.
constexpr int keySize = 16;
constexpr uint32_t compressLimit = 1024;
constexpr int largestFrame = 1 << 20;
constexpr size_t largestPayload = 81920;
constexpr size_t largestHead = 4096;
constexpr int mostFrames = 32;          // in one step, so that others get their turn
constexpr size_t mostAtOnce = 1 << 20;  // read in one step, so that others get their turn
constexpr size_t mostUnread = 1 << 19;  // of a client who doesn't read his answers

std::string packed(lynd::Command command, const lynd::LYNDBody& body) {
    std::string bytes(8192, '\0');
    BrexWriteBuf buf(bytes.data(), bytes.size());
    body.pack(command, buf);
    bytes.resize(buf.position());
    return bytes;
}

// Leans on the order of the enumerators: a fault before `wait` strikes the next frame of any kind,
// one after it waits for a data frame, and `wait` itself for the bingo frame.
bool concerns(Fault fault, uint16_t command) {
    if (fault == Fault::wait) return command == lynd::bingoCommand;
    return fault < Fault::wait || command == lynd::dataCommand;
}

}  // namespace

Connection::Connection(int socket, Link& link, Payload payload)
    : socket_(socket), link_(link), payload_(std::move(payload)) {}

// The connection owns the socket that it was given.
Connection::~Connection() {
    close(socket_);
}

bool Connection::step() {
    const bool isConnected = read();
    const bool isSound = takeFrames();  // messages that came just before the connection ended are answered, too
    // write() stands first so that it runs in any case: a client who is refused still gets the
    // stop frame that was queued for him.
    return write() && isConnected && isSound && isOpen_;
}

bool Connection::read() {
    char bytes[65536];
    // Counts whole buffers, not the bytes received, so there are at most 16 reads in a step,
    // however little each one brings.
    for (size_t taken = 0; taken < mostAtOnce; taken += sizeof bytes) {
        const ssize_t count = recv(socket_, bytes, sizeof bytes, MSG_DONTWAIT);
        // 0 means that the client has closed his side. EAGAIN just means that nothing more has
        // come yet, so the connection goes on.
        if (count <= 0) return count < 0 && (errno == EAGAIN || errno == EINTR);
        in_.append(bytes, count);
        // Without a quick acknowledgement the client holds back its next small packet for a while.
        const int on = 1;
        // Linux doesn't keep this setting for good, so it is renewed after each read.
        setsockopt(socket_, IPPROTO_TCP, TCP_QUICKACK, &on, sizeof on);
    }
    return true;
}

bool Connection::write() {
    while (!out_.empty()) {
        Piece& piece = out_.front();
        // Without MSG_NOSIGNAL, writing to a client who has gone would raise SIGPIPE and by
        // default end the whole process.
        const ssize_t count = ::send(socket_, piece.bytes.data(), piece.bytes.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
        if (count < 0) return errno == EAGAIN || errno == EINTR;
        piece.bytes.erase(0, count);
        // The socket took a part only. The rest stays in front of the queue for the next step.
        if (!piece.bytes.empty()) return true;
        // Read before pop_front, which destroys the piece.
        const bool pauses = piece.thenPause;
        out_.pop_front();
        if (pauses) return true;
    }
    return true;
}

// A strict peer: a frame that is not as agreed ends the connection.
bool Connection::takeFrames() {
    isBehind_ = false;
    for (int taken = 0; isOpen_; ++taken) {
        // Set when the step stops at its limit: whole frames may then still lie in in_, even if
        // the socket has nothing new to read.
        isBehind_ = taken == mostFrames;
        if (isBehind_) return true;
        lynd::LYNDHead head;
        BrexReadBuf buf{in_.data(), 0, static_cast<uint32_t>(in_.size())};
        const int result = head.unpack(buf);
        // -2 is taken to mean that the head isn't complete yet. More bytes are awaited, but a head
        // that is still incomplete beyond 4096 bytes counts as wrong.
        if (result == -2 && in_.size() <= largestHead) return true;
        const lynd::LYNDBase& base = head.stBase;
        // Added in 64 bits: in 32 bits, two lengths of 0x80000000 would add up to 0 and slip below
        // the limit.
        const uint64_t length = uint64_t{base.dwHeadLen} + base.dwBodyLen;
        // The head must be as long as it says, and the numbers must go up by exactly one: after
        // frame 7 comes 8, with no gap and no repeat.
        if (result || base.wMagic != lynd::magic || base.dwHeadLen != buf.position || length > largestFrame ||
            base.dwSequence != lastReceived_ + 1) {
            engine::log("town server: a client's frame is not as agreed (%d)", result);
            return false;
        }
        // Nothing has been removed from in_ yet, so the next step unpacks the same head again.
        if (in_.size() < length) return true;
        lastReceived_ = base.dwSequence;
        // A copy, since the frame leaves in_ before it is handled; the body below is a view into
        // this copy.
        const std::string frame = in_.substr(0, length);
        in_.erase(0, length);
        if (!takeFrame(head, std::string_view(frame).substr(base.dwHeadLen))) return false;
    }
    return true;
}

bool Connection::takeFrame(const lynd::LYNDHead& head, std::string_view body) {
    switch (head.stBase.wCommand) {
        case lynd::synCommand:
            return !isReady_ && begin(head.stExtend.stSyn);  // a name stands for the whole connection
        case lynd::authRequestCommand:
            return checkLogin(decrypted(body));
        case lynd::dataCommand:
            return isReady_ && takePayload(head, decrypted(body));
        default:
            return false;  // also when the client says that it stops
    }
}

bool Connection::begin(const lynd::LYNDSynHead& syn) {
    accountType_ = syn.stAccount.wType;
    // An account in another format leaves the name as it is.
    if (syn.stAccount.bFormat == lynd::text) openId_ = syn.stAccount.stValue.szSTRING;

    lynd::LYNDHead head;
    head.stBase.wCommand = lynd::ackCommand;
    head.stExtend.construct(lynd::ackCommand);
    lynd::LYNDAckHead& ack = head.stExtend.stAck;
    ack.bKeyMethod = syn.bKeyMethod;
    ack.bCompressMethod = link_.compresses;
    ack.dwCompressLimit = compressLimit;
    if (!agreeOnKey(syn.bKeyMethod, syn.stKeyInfo, ack.stKeyInfo)) return false;
    sendFrame(head, "");
    // The client's choice of encryption counts only if a key was agreed on. The frame with the key
    // has no body, so there was nothing to encrypt in it.
    if (syn.bKeyMethod) encryption_ = syn.bEncMethod;
    return encryption_ == LYND_ENCRYPT_NONE || encryption_ == LYND_ENCRYPT_AES || encryption_ == LYND_ENCRYPT_AES2;
}

// The server either makes up a key and sends it along, or both sides work out the same one by
// Diffie-Hellman and only the public halves travel. With no key method there is nothing to set up;
// an unknown method fails and ends the connection.
bool Connection::agreeOnKey(uint8_t method, const lynd::LYNDKeyReq& request, lynd::LYNDKeyRsp& answer) {
    uint8_t key[EVP_MAX_MD_SIZE];
    if (method == LYND_KEY_MAKING_SERVER) {
        RAND_bytes(key, keySize);
        answer.stKey.bLength = keySize;
        std::memcpy(answer.stKey.szValue, key, keySize);
    } else if (method == LYND_KEY_MAKING_DH) {
        std::unique_ptr<tagLYNDDH> dh;
        if (lyndapi_dh_create(link_.dhPrime.c_str(), dh)) return false;
        const auto open = lyndapi_dh_public(*dh);
        answer.stRspByRawDH.wB_size = static_cast<uint16_t>(open.size());
        std::memcpy(answer.stRspByRawDH.szDH_B, open.data(), open.size());
        const auto secret = lyndapi_dh_agree(*dh, reinterpret_cast<const uint8_t*>(request.stReqByRawDH.szDH_A),
                                             request.stReqByRawDH.wA_size);
        // Turns the shared secret, whatever its length, into exactly the 16 bytes of the key.
        EVP_Digest(secret.data(), secret.size(), key, nullptr, EVP_md5(), nullptr);
    } else {
        return method == LYND_KEY_MAKING_NONE;
    }
    // The size is given in bits here: 8 * 16 = 128.
    return !lyndapi_zaes_setkey2(&aes_, key, 8 * keySize);
}

bool Connection::checkLogin(std::string_view body) {
    lynd::LYNDBody request;
    BrexReadBuf buf{body.data(), 0, static_cast<uint32_t>(body.size())};
    if (request.unpack(lynd::authRequestCommand, buf) ||
        !mayLogIn(accountType_, request.stAuthReq, link_.secret)) {
        stop(lynd::tokenInvalid);
        // Not a failure of the frame: stop() has already marked the connection as closed, which
        // ends the loop in takeFrames and then the step.
        return true;
    }
    // Without a token he may be anybody, whatever name he gives.
    if (!link_.secret.empty() && request.stAuthReq.wAuthType == lynd::noAuth) openId_.clear();
    lynd::LYNDBody answer;
    answer.construct(lynd::authAnswerCommand);
    answer.stAuthRsp.stAccount.wType = accountType_;
    answer.stAuthRsp.stAccount.bFormat = lynd::text;
    answer.stAuthRsp.wAuthType = request.stAuthReq.wAuthType;
    sendBody(lynd::authAnswerCommand, answer);

    lynd::LYNDBody ready;
    ready.construct(lynd::bingoCommand);
    ready.stBingo.bCompressMethod = link_.compresses;
    ready.stBingo.dwCompressLimit = compressLimit;
    sendBody(lynd::bingoCommand, ready);
    // From here on data frames are taken, and another SYN ends the connection.
    isReady_ = true;
    return true;
}

bool Connection::takePayload(const lynd::LYNDHead& head, std::string_view body) {
    constexpr size_t sequenceSize = 4;
    BrexReadBuf buf{body.data(), 0, static_cast<uint32_t>(body.size())};
    uint32_t sequence = 0;
    // The body repeats the number from the head in its first 4 bytes. A body that couldn't be
    // decrypted arrives empty, has no such number, and ends the connection here.
    if (buf.readUInt32(sequence) || sequence != head.stBase.dwSequence) return false;
    body.remove_prefix(sequenceSize);
    if (!head.stExtend.stData.bCompressFlag) {
        payload_(*this, body);
        return true;
    }
    // Left uninitialised, since clearing 1 MiB for each message would be wasted work: only the
    // part that LZ4 has written is passed on.
    const auto plain = std::make_unique_for_overwrite<char[]>(largestFrame);
    const int size = LZ4_decompress_safe(body.data(), plain.get(), static_cast<int>(body.size()), largestFrame);
    // Negative for damaged data, and also for data that would unpack to more than 1 MiB.
    if (size < 0) return false;
    payload_(*this, std::string_view(plain.get(), size));
    return true;
}

void Connection::send(std::string_view payload) {
    if (payload.size() > largestPayload) engine::log("town server: no client can take an answer this long");
    lynd::LYNDHead head;
    head.stBase.wCommand = lynd::dataCommand;
    head.stExtend.construct(lynd::dataCommand);
    // 1023 bytes go out as they are, 1024 are compressed, provided that the link compresses at
    // all.
    if (!link_.compresses || payload.size() < compressLimit) return sendFrame(head, payload);

    // The bound covers the worst case, data that grows when compressed, so there is room enough.
    // The string is then cut to the real size.
    std::string compressed(LZ4_compressBound(static_cast<int>(payload.size())), '\0');
    compressed.resize(LZ4_compress_default(payload.data(), compressed.data(), static_cast<int>(payload.size()),
                                           static_cast<int>(compressed.size())));
    head.stExtend.stData.bCompressFlag = 1;
    sendFrame(head, compressed);
}

void Connection::sendBody(lynd::Command command, const lynd::LYNDBody& body) {
    lynd::LYNDHead head;
    head.stBase.wCommand = command;
    sendFrame(head, packed(command, body));
}

void Connection::sendFrame(lynd::LYNDHead& head, std::string_view plain) {
    const std::string body = encrypted(plain);
    head.stBase.wMagic = lynd::magic;
    head.stBase.wBodyVersion = lynd::bodyVersion;
    head.stBase.bEncrypted = encryption_ && !body.empty();
    // Counted before spoil() decides, so a frame that is swallowed uses up its number and leaves a
    // gap: the client sees 5 and then 7.
    head.stBase.dwSequence = ++sequence_;
    // The length after encryption, which is what the client has to read from the stream.
    head.stBase.dwBodyLen = static_cast<uint32_t>(body.size());
    char bytes[4096];
    BrexWriteBuf buf(bytes, sizeof bytes);
    head.pack(buf);
    std::string frame = std::string(bytes, buf.position()) + body;
    if (!spoil(head.stBase.wCommand, frame)) return;
    // A frame held back by `twoInOne` goes out in front of this one, in the same piece.
    out_.push_back({std::exchange(held_, "") + frame});
    size_t unread = 0;
    for (const Piece& piece : out_) unread += piece.bytes.size();
    // Once more than 512 KiB wait unsent, the client is cut off, or the queue could grow without
    // end.
    if (unread > mostUnread) end(true);
}

// Returns whether the frame, perhaps altered, is still to be queued. After the connection has
// ended nothing more is.
bool Connection::spoil(uint16_t command, std::string& frame) {
    if (!isOpen_) return false;
    if (!concerns(link_.fault, command)) return true;
    // The fault is cleared before it is played, so it strikes once. This also lets stop() and the
    // others send frames of their own, which come through here again, without setting it off anew.
    switch (std::exchange(link_.fault, Fault::none)) {
        case Fault::none:
            break;
        case Fault::silence:
            return false;
        case Fault::close:
            end();
            return false;
        case Fault::reset:
            end(true);
            return false;
        case Fault::stop:
            stop(link_.stopReason);
            return false;
        case Fault::wait:
            putInQueue();
            return false;
        case Fault::twoInOne:
            held_ = std::move(frame);
            return false;
        case Fault::wrongMagic:
            frame[0] = 0;
            break;
        case Fault::newerHead:
            frame[lynd::headVersionPlace + 1] = lynd::headVersion + 1;
            break;
        case Fault::tooLong:
            frame[lynd::bodyLengthPlace] = 0x7f;
            break;
        case Fault::unwantedCompression:
            frame[lynd::baseLength] = 1;
            break;
        case Fault::threePieces:
            // A frame of 100 bytes leaves as 10, 15 and 75 bytes. The pauses put them into three
            // different steps, so the client has to piece them together.
            out_.push_back({frame.substr(0, 10), true});
            out_.push_back({frame.substr(10, 15), true});
            frame.erase(0, 25);
            break;
        case Fault::refreshNotice:
            sendFreshToken();
            break;
    }
    return true;
}

// Goes out in place of the bingo frame, which spoil() withholds.
void Connection::putInQueue() {
    lynd::LYNDBody body;
    body.construct(lynd::waitCommand);
    body.stWait.dwPosition = body.stWait.dwTotal = 3;
    sendBody(lynd::waitCommand, body);
}

void Connection::sendFreshToken() {
    lynd::LYNDBody body;
    body.construct(lynd::refreshNoticeCommand);
    lynd::LYNDAuthRefreshNotifyBody& notice = body.stAuthRefreshNotify;
    notice.wAuthType = lynd::sorelTokenAuth;
    notice.wAtkLen = 5;
    std::memcpy(notice.szAtk, "fresh", notice.wAtkLen);
    sendBody(lynd::refreshNoticeCommand, body);
}

void Connection::stop(uint32_t reason) {
    lynd::LYNDBody body;
    body.construct(lynd::serverStopCommand);
    body.stSStop.dwCode = reason;
    // Must come before end(), after which spoil() lets no frame into the queue.
    sendBody(lynd::serverStopCommand, body);
    end();
}

// Closes nothing yet: step() then returns false, and the socket is closed with the object.
// Lingering for 0 seconds makes that close send a reset and drop what is still unsent.
void Connection::end(bool withReset) {
    const linger atOnce{1, 0};
    if (withReset) setsockopt(socket_, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
    isOpen_ = false;
}

std::string Connection::encrypted(std::string_view plain) const {
    if (!encryption_ || plain.empty()) return std::string(plain);
    // AES works in blocks of 16 bytes, so the result can be longer than the text; 32 more leave
    // room for that. `size` goes in as the room and comes back as the length used.
    std::string body(plain.size() + 32, '\0');
    int size = static_cast<int>(body.size());
    const auto encrypt = encryption_ == LYND_ENCRYPT_AES ? lyndapi_zaes_encrypt : lyndapi_zaes_encrypt2;
    encrypt(plain.data(), static_cast<int>(plain.size()), &aes_, body.data(), &size);
    body.resize(size);
    return body;
}

// The client encrypts every body, although it never says so.
std::string Connection::decrypted(std::string_view body) const {
    if (!encryption_ || body.empty()) return std::string(body);
    std::string plain(body.size(), '\0');
    int size = static_cast<int>(plain.size());
    const auto decrypt = encryption_ == LYND_ENCRYPT_AES ? lyndapi_zaes_decrypt : lyndapi_zaes_decrypt2;
    const int result = decrypt(body.data(), static_cast<int>(body.size()), &aes_, plain.data(), &size);
    // A failure gives an empty body, not half-decrypted bytes.
    plain.resize(result ? 0 : size);
    return plain;
}

}  // namespace server
