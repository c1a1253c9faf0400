import type * as phone from './photoPicker';
import { pictureName } from './uploadFileName';

/** A browser shows the reader's files, and cuts nothing. */
export const pickImage: typeof phone.pickImage = () =>
  new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    input.oncancel = () => resolve(null);
    input.onchange = () => {
      const file = input.files?.[0];
      resolve(file ? new File([file], pictureName(file.name), { type: file.type }) : null);
    };
    input.click();
  });

({ pickImage }) satisfies typeof phone;
