import type { Fields } from './http';

/** The fields as a multipart form. Empty ones are not sent. */
export function handlePostData(fields: Fields): FormData {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    // An upload value (a picked picture) is passed on as it is.
    if (value) form.append(name, value as string | Blob);
  }
  return form;
}
