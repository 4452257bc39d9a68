/*
 * Holds both halves of one RSA pair as hexadecimal text, each a compile-time constant joined from
 * two pieces. The modulus and the exponent belong together: change one alone, and what the modulus
 * encrypts can't be opened again.
 */
namespace tests.core.net;

/// <summary>A server's key pair, good for tests alone.</summary>
internal static class TestKey
{
    public const string Modulus =
        "ec7dedfe553893c756c0581760ce9a9ab8394b8f08abe26f6892ab7105f7593fa428835aa6c5fd3adb4f07ac24daf19b89108397f849d28a6eae06f7b6660cc5" +
        "de45f6e33049a872c9f106cc668d7a28a415555781018729a959f39ffa65a416a40f6f6d5e7a1a8193525b78076e3199230ba8d0edb3416917c952ee9db5c90d";

    public const string PrivateExponent =
        "d365f253722c83f521b80846c59389a21a61a50833d12a353a7e39606bdbe25cc04a32b8daf18ade8ce20552bd1335fc39b6985b4568001b1cbad5a1a2db7037" +
        "cc055bdb20aa9ec2e540f50f74c1766c1f0892570954b0df10cca1c3ac0ede4ffb2fe29b80b41925eccfb3c6adce62146370c484d1db9ddb0e79bb735693eea1";
}
