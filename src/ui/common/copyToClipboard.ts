import { GameLog } from '#platform/core/log';

/** Copies a text to the clipboard. Returns whether that was successful. */
export async function copyToClipboard(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch (failure) {
    GameLog.warning('No clipboard', failure);
    return copySelected(text);
  }
}

/** Copies the text through a selection, because the web views of many apps don't support the clipboard. */
function copySelected(text: string): boolean {
  const field = document.createElement('textarea');
  field.value = text;
  field.style.cssText = 'position:fixed;opacity:0';
  document.body.append(field);
  field.select();
  const isCopied = document.execCommand('copy');
  field.remove();
  return isCopied;
}
