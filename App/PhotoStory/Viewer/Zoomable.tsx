export { ZoomView as Zoomable } from './ZoomView';

/** Phones have it with the app. */
export const loadZoom = async () => {};
