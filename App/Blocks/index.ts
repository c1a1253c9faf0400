export { ArticleTeasers } from './ArticleTeasers';
export { type BlockHost, BlockHostProvider } from './BlockHost';
export { type Block, readBlock } from './blockKinds';
export { ContentBlock } from './ContentBlock';
export { FontScaleButton } from './FontScaleButton';
export * from './fontScale';
export { PictureGrid } from './PictureGrid';
export { RichText, type TextPiece } from './RichText';
export { VideoBlock } from './VideoBlock';
