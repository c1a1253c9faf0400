import type { Fields } from './http';

/** Creates a multipart form. Skips empty fields. */
export function handlePostData(fields: Fields): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // Append an image that the user has picked as a `Blob`: phones can't send it as a `{ uri }` object.
    if (value) form.append(name, value as string | Blob);
  }
  return form;
}
