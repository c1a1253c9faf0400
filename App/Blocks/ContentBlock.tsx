import { memo } from 'react';
import { type Block, drawerOf } from './blockKinds';

/** Draws any block. Its page stands around it as `BlockHostProvider`. */
export const ContentBlock = memo(({ block }: { block: Block }) => {
  const Drawer = drawerOf(block);
  return <Drawer content={block.content} />;
});
