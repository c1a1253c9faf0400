import type { Fields } from './http';

/** The fields as a multipart form. Empty ones are not sent. */
export function handlePostData(fields: Fields): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // A picked picture is passed on as it is. Phones send a file they can read, not a mere `{ uri }`.
    if (value) form.append(name, value as string | Blob);
  }
  return form;
}
