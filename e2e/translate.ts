/**
 * For `prepare`: does to the page what a browser does that translates it. Each Chinese text makes way for an
 * element with the translation, at once after every change. Here it says the same.
 */
export function translate() {
  const replace = (text: Node) => {
    const parent = text.parentElement;
    if (!/\p{Script=Han}/u.test(text.textContent ?? '') || parent?.closest('font, style, script'))
      return;
    const translation = document.createElement('font');
    translation.textContent = text.textContent;
    parent?.replaceChild(translation, text);
  };
  new MutationObserver(() => {
    const found: Node[] = [];
    const texts = document.createTreeWalker(document, NodeFilter.SHOW_TEXT);
    while (texts.nextNode()) found.push(texts.currentNode);
    found.forEach(replace);
  }).observe(document, { childList: true, characterData: true, subtree: true });
}
