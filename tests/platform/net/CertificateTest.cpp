/*
 * Checks that https and wss connections are taken from a server whose certificate is accepted and
 * names the host, and refused otherwise. Identity makes a key and a certificate that signs itself,
 * and SecureServer shows them on a local port and speaks just enough of the websocket protocol to
 * send one greeting. The client runs in the test's thread through RunUntil, while the server
 * blocks in a thread of its own.
 */
#include "NetTest.h"

#include "platform/data/Codecs.h"
#include "platform/data/Files.h"
#include "platform/net/HttpClient.h"
#include "platform/net/WebSocket.h"

#include <netinet/in.h>
#include <openssl/pem.h>
#include <openssl/sha.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>

using namespace platform;

namespace
{
// A key and a certificate for "localhost", signed by nobody else.
struct Identity
{
    Identity()
    {
        // Extensions such as the host names below need version 3.
        X509_set_version(certificate, X509_VERSION_3);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        // Valid from an hour ago to an hour ahead, which leaves room for small differences between
        // clocks.
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* name = X509_get_subject_name(certificate);
        const auto* text = reinterpret_cast<const unsigned char*>("localhost");
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, text, -1, -1, 0);
        // Issuer and subject are the same, as the certificate is signed with its own key.
        X509_set_issuer_name(certificate, name);
        X509_EXTENSION* hosts = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
        X509_add_ext(certificate, hosts, -1);
        // The certificate holds its own copy.
        X509_EXTENSION_free(hosts);
        // Comes last, because the signature covers all the fields set above.
        X509_sign(certificate, key, EVP_sha256());
    }
    ~Identity()
    {
        X509_free(certificate);
        EVP_PKEY_free(key);
    }

    std::string Pem() const
    {
        BIO* text = BIO_new(BIO_s_mem());
        PEM_write_bio_X509(text, certificate);
        char* bytes = nullptr;
        const long size = BIO_get_mem_data(text, &bytes);
        // The bytes belong to the BIO, so they are copied before it is freed.
        const std::string pem(bytes, static_cast<size_t>(size));
        BIO_free(text);
        return pem;
    }

    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
};

// Greets everyone who trusts its certificate on a websocket, one after the other.
class SecureServer
{
public:
    explicit SecureServer(const Identity& identity)
    {
        SSL_CTX_use_certificate(_context, identity.certificate);
        SSL_CTX_use_PrivateKey(_context, identity.key);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        // The port is still 0, so the system picks a free one, and getsockname reads it back for
        // the tests' addresses.
        bind(_listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(_listener, 8);
        getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        // Started last, since Serve uses the context and the listening socket at once.
        _thread = std::thread([this] { Serve(); });
    }
    ~SecureServer()
    {
        // Wakes the thread from accept, which then fails and ends the loop. Socket and context are
        // released after the join, as the thread uses them until then.
        shutdown(_listener, SHUT_RDWR);
        _thread.join();
        close(_listener);
        SSL_CTX_free(_context);
    }

    int port = 0;

private:
    void Serve()
    {
        for (int client = accept(_listener, nullptr, nullptr); client >= 0;
             client = accept(_listener, nullptr, nullptr))
        {
            SSL* connection = SSL_new(_context);
            SSL_set_fd(connection, client);
            // A client that refuses the certificate breaks off the handshake and gets no greeting;
            // the loop goes on to the next one.
            if (SSL_accept(connection) == 1)
                Greet(connection);
            SSL_free(connection);
            // SSL_free does not close a socket given with SSL_set_fd.
            close(client);
        }
    }

    static void Greet(SSL* connection)
    {
        char request[4096] = "";
        // Leaves the last byte zero, so the buffer can be read as a string.
        SSL_read(connection, request, sizeof(request) - 1);
        const std::string_view name = "Sec-WebSocket-Key: ";
        const std::string text = request;
        const size_t key = text.find(name) + name.size();
        // The websocket handshake asks for the Base64 form of the SHA-1 of the client's key
        // followed by this fixed text.
        const std::string proof =
            text.substr(key, text.find('\r', key) - key) + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
        unsigned char hash[SHA_DIGEST_LENGTH];
        SHA1(reinterpret_cast<const unsigned char*>(proof.data()), proof.size(), hash);
        // The first frame follows the headers in the same write, so the client must also keep what
        // arrives behind the handshake. 0x81 marks a final text frame and 0x05 its length; the h
        // ends the escape, being no hex digit.
        const std::string answer = "HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\n"
                                   "Connection: Upgrade\r\nSec-WebSocket-Accept: " +
                                   EncodeBase64({reinterpret_cast<char*>(hash), sizeof(hash)}) +
                                   "\r\n\r\n\x81\x05hello"; // A text of five characters.
        SSL_write(connection, answer.data(), static_cast<int>(answer.size()));
        SSL_read(connection, request, sizeof(request)); // Waits until the client goes.
    }

    SSL_CTX* _context = SSL_CTX_new(TLS_server_method());
    int _listener = socket(AF_INET, SOCK_STREAM, 0);
    std::thread _thread;
};

class CertificateTest : public NetTest
{
protected:
    std::string Address(const std::string& scheme, const std::string& host) const
    {
        return scheme + "://" + host + ':' + std::to_string(secure.port) + '/';
    }

    std::string GreetingFrom(const std::string& host)
    {
        std::string result;
        WebSocket socket(Address("wss", host));
        // Takes the data of whatever comes first, the greeting or the text of an error, so one
        // function serves both outcomes. It subscribes before connecting and misses nothing.
        socket.Events().Subscribe([&](const SocketEvent& event) { result += event.data; });
        socket.Connect();
        EXPECT_TRUE(RunUntil([&] { return !result.empty(); }));
        return result;
    }

    // Must stand before secure, which takes its certificate and key from it.
    Identity identity;
    SecureServer secure{identity};
};

TEST_F(CertificateTest, OnlyTrustedOnesOfThatHostAreTaken)
{
    const HttpCall call = HttpClient::Send(HttpRequest::Get(Address("https", "localhost")));
    EXPECT_TRUE(RunUntil([&] { return call.IsDone(); }));
    EXPECT_NE(call.Answer().error.find("certificate"), std::string::npos) << call.Answer().error;
    // The same refusal on a websocket, which tells it as an event.
    EXPECT_NE(GreetingFrom("localhost").find("certificate"), std::string::npos);

    const std::string trusted = testing::TempDir() + "trusted.pem";
    Files::Write(trusted, identity.Pem());
    // Connections made from here on accept the certificate. The variable belongs to the whole
    // process, so it is removed again for the tests that follow.
    setenv("SSL_CERT_FILE", trusted.c_str(), 1);
    EXPECT_EQ(GreetingFrom("localhost"), "hello");
    EXPECT_NE(GreetingFrom("127.0.0.1").find("certificate"), std::string::npos);
    unsetenv("SSL_CERT_FILE");
}
}
