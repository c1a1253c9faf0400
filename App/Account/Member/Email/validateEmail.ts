const atoms = String.raw`[^\s@".,;:\\<>()[\]]+`;
const octet = String.raw`\d{1,3}`;

const localPart = String.raw`${atoms}(?:\.${atoms})*|".+"`;
const domain = String.raw`\[${octet}(?:\.${octet}){3}\]|(?:[A-Za-z\d-]+\.)+[A-Za-z]{2,}`;

const address = new RegExp(`^(?:${localPart})@(?:${domain})$`);

/** Whether the text has the format of an email address. Only a verification link proves that the address exists. */
export const validateEmail = (text: string): boolean => address.test(text);
