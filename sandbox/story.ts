export type Scene =
  | 'skyline'
  | 'sea'
  | 'mountain'
  | 'market'
  | 'stadium'
  | 'laboratory'
  | 'newsroom'
  | 'chart'
  | 'kitchen'
  | 'festival'
  | 'railway'
  | 'satellite'
  | 'school'
  | 'hospital'
  | 'farm'
  | 'museum'
  | 'court'
  | 'forest';

/** Written in the simplified script; the sandbox derives the traditional one. */
export type Story = {
  title: string;
  summary: string;
  /**
   * Paragraphs; "## " begins a subheading, "> " a quotation, "! " a picture with this caption, and "@ " names a
   * further video: its type and its id.
   */
  body: string[];
  author: string;
  tags: string[];
  scene: Scene;
  /** What the card opens; an article when absent. */
  kind?: 'video' | 'photos';
};
