/** An `initScript` that replaces each Chinese text node with a `<font>` element, as a browser's translator does. */
export function simulateBrowserTranslation() {
  const replace = (text: Node) => {
    const parent = text.parentElement;
    if (!/\p{Script=Han}/u.test(text.textContent ?? '') || parent?.closest('font, style, script'))
      return;
    const translation = document.createElement('font');
    translation.textContent = text.textContent;
    parent?.replaceChild(translation, text);
  };
  new MutationObserver(() => {
    const texts: Node[] = [];
    const walker = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) texts.push(walker.currentNode);
    texts.forEach(replace);
  }).observe(document, { childList: true, characterData: true, subtree: true });
}
