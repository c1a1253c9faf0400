import type { Feature } from '@/Navigation/feature';
import { UIApp } from './Loading/UIAppRedux';
import { Toastr } from './Toasts/ToastrRedux';
import { toastrWorkers } from './Toasts/ToastrSagas';

export const components: Feature = {
  slices: [Toastr, UIApp],
  workers: [...toastrWorkers],
};
