// They judge every click, whatever is drawn.
import '@/Components/pressableTextSelection.web';
import '@/Components/suppressDragClicks.web';
import { lazy, Suspense } from 'react';
import { AppRoot } from '@/Shell/AppRoot';

const Gallery = lazy(async () => ({ default: (await import('@/Gallery/Gallery')).Gallery }));

const GalleryRoot = () => (
  <Suspense>
    <Gallery />
  </Suspense>
);

/** The app, or the gallery of its components when the address asks for it. */
export const Root = new URLSearchParams(location.search).has('gallery') ? GalleryRoot : AppRoot;
