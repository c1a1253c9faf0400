import type { Fields } from './http';

/** Creates a multipart form. Skips empty fields. */
export function handlePostData(fields: Fields): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // Images are passed as a `Blob`, because phones can't send a `{ uri }` object.
    if (value) form.append(name, value as string | Blob);
  }
  return form;
}
