import { memo } from 'react';
import { type Block, getBlockComponent } from './blockKinds';

/** Draws any block. Its page stands around it as `BlockHostProvider`. */
export const ContentBlock = memo(({ block }: { block: Block }) => {
  const Drawer = getBlockComponent(block);
  return <Drawer content={block.content} />;
});
