import type * as phone from './photoPicker';
import { getUploadFileName } from './uploadFileName';

/** Opens the browser's file dialog, without cropping. */
export const pickImage: typeof phone.pickImage = () =>
  new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    input.oncancel = () => resolve(null);
    input.onchange = () => {
      const file = input.files?.[0];
      resolve(file ? new File([file], getUploadFileName(file.name), { type: file.type }) : null);
    };
    input.click();
  });

({ pickImage }) satisfies typeof phone;
