/*
 * Assembles an X.509 certificate from nested DER elements. The small helpers go through `der`, so
 * inner elements must be complete before the outer one can state its length. `certificate` makes a
 * new key pair on each call, signs the encoded body and returns key and certificate together.
 */
import { generateKeyPairSync, sign } from 'node:crypto';

// DER elements: tag, length and content.

const der = (tag: number, ...parts: readonly Uint8Array[]): Buffer => {
  const body = Buffer.concat(parts);
  const { length } = body;
  // Lengths below 128 take one byte; 129 or 130 announces one or two length bytes. For example,
  // 300 becomes 130, 1, 44. Content must stay below 65,536 bytes.
  const size = length < 128 ? [length] : length < 256 ? [129, length] : [130, length >> 8, length & 255];
  return Buffer.concat([Buffer.from([tag, ...size]), body]);
};
const sequence = (...parts: readonly Uint8Array[]) => der(0x30, ...parts);
const bits = (body: Uint8Array) => der(3, Buffer.from([0]), body);
/**
 * Years have two digits: 49 means 2049, but 50 would mean 1950.
 */
const time = (text: string) => der(0x17, Buffer.from(text));

/** Object identifiers of ecdsa-with-SHA256, commonName and subjectAltName, in hexadecimal notation. */
const [SIGNATURE, NAME, ALTERNATIVES] = ['2a8648ce3d040302', '550403', '551d11'].map(id =>
  der(6, Buffer.from(id, 'hex')),
);

/** Creates a self-signed certificate for 127.0.0.1, as PEM. */
export function certificate(): { readonly key: string; readonly cert: string } {
  const { privateKey, publicKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' });
  const name = sequence(der(0x31, sequence(NAME, der(12, Buffer.from('test')))));
  const address = sequence(der(0x87, Buffer.from([127, 0, 0, 1])));
  // X.509 fixes this order. `name` stands first for the issuer, then for the subject. The value 2
  // means version 3, which extensions need.
  const body = sequence(
    der(0xa0, der(2, Buffer.from([2]))),
    der(2, Buffer.from([1])),
    sequence(SIGNATURE),
    name,
    sequence(time('200101000000Z'), time('490101000000Z')),
    name,
    publicKey.export({ type: 'spki', format: 'der' }),
    der(0xa3, sequence(sequence(ALTERNATIVES, der(4, address)))),
  );
  const signed = sequence(body, sequence(SIGNATURE), bits(sign('sha256', body, privateKey)));
  return {
    key: privateKey.export({ type: 'pkcs8', format: 'pem' }) as string,
    cert: `-----BEGIN CERTIFICATE-----\n${signed.toString('base64')}\n-----END CERTIFICATE-----\n`,
  };
}
