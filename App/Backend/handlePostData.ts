import type { Fields } from './http';

/** Creates a multipart form. Skips empty fields. */
export function handlePostData(fields: Fields): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // Append a picked image as it is: phones can send its bytes, but not a `{ uri }` object.
    if (value) form.append(name, value as string | Blob);
  }
  return form;
}
