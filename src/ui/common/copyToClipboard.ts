import { GameLog } from '#platform/core/log';

/** Puts a text where the player can paste it from, and tells whether it is there. */
export async function copyToClipboard(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch (failure) {
    GameLog.warning('No clipboard', failure);
    return copySelected(text);
  }
}

/** Web views of apps often copy only what is selected on the page. */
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
