// Import these modules for their side effects: they add event listeners to the window.
import '@/Components/pressableTextSelection.web';
import '@/Components/suppressDragClicks.web';
import { lazy, Suspense } from 'react';
import { AppRoot } from '@/Shell/AppRoot';

const Gallery = lazy(async () => ({
  default: (await import('@/Gallery/ComponentGallery')).ComponentGallery,
}));

const ComponentGalleryRoot = () => (
  <Suspense>
    <Gallery />
  </Suspense>
);

/** The app, or the component gallery if the URL contains `?gallery`. */
export const Root = new URLSearchParams(location.search).has('gallery')
  ? ComponentGalleryRoot
  : AppRoot;
