// What the phones' engine brings and React Native's types leave out. Browsers and Node have their own.

declare class TextEncoder {
  encode(text: string): Uint8Array;
}

declare class TextDecoder {
  decode(bytes?: Uint8Array): string;
}

declare function atob(base64: string): string;
declare function btoa(binary: string): string;
