import { GameLog } from '#platform/core/log';

/** Puts a text where the player can paste it from. Older web views only copy what is selected on the page. */
export function copyToClipboard(text: string): void {
  if (navigator.clipboard) {
    navigator.clipboard.writeText(text).catch(failure => GameLog.warning('Nothing copied', failure));
    return;
  }
  const field = document.createElement('textarea');
  field.value = text;
  field.style.cssText = 'position:fixed;opacity:0';
  document.body.append(field);
  field.select();
  document.execCommand('copy');
  field.remove();
}
