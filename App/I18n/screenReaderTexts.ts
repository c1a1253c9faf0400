/** Accessibility labels, for example of icon buttons. */
export const screenReaderTexts = {
  'screenReader.advertisement': ['广告', '廣告'],
  'screenReader.back': '返回',
  'screenReader.changePicture': ['更换头像', '更換頭像'],
  'screenReader.clear': '清除',
  'screenReader.close': ['关闭', '關閉'],
  'screenReader.countryCode': ['国家或地区代码', '國家或地區代碼'],
  'screenReader.embedded': ['嵌入内容', '嵌入內容'],
  'screenReader.forward': ['前进', '前進'],
  'screenReader.more': '更多',
  'screenReader.nextPage': ['下一页', '下一頁'],
  'screenReader.previousPage': ['上一页', '上一頁'],
  'screenReader.thumbnails': ['缩略图', '縮略圖'],
} as const;
