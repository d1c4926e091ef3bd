import { ChatConstD } from '#data/ChatConstD';
import { Data } from '#data/Data';
import { Prompt } from '#framework/prompts/Prompt';
import { isWithin } from '#platform/engine/displayed';
import type { TouchEvent } from '#platform/engine/events';
import type { Button } from '#platform/kit/Button';
import type { Group } from '#platform/kit/Group';
import type { InputField } from '#platform/kit/InputField';
import type { ItemTap, List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { byteLen, byteLimit } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';

/** Returns the text that stands for an emoticon. The first 26 are `\A` to `\Z`, the next ones start at `\a`. */
const signOf = (emotion: number): string => `\\${String.fromCharCode((emotion <= 26 ? 64 : 70) + emotion)}`;

export function scrollToEnd(list: Group): void {
  list.scrollV = Math.max(0, list.contentSize.height - list.shownSize.height);
}

/** Shortens the text in an input field to the maximum length. Shows a message if the text has reached this length. */
export function fitLine(input: InputField): void {
  const max = Data.getSystemParam('MSG_MAX_NUM') ?? 0;
  const { text } = input;
  if (!max || input.isComposing || byteLen(text) < max) return;
  Prompt.msgId('msg_maxnum');
  input.text = byteLimit(text, max, null);
}

/** Base class of windows with an input field for messages and a panel of emoticons. */
export abstract class TalkView<P = any> extends DialogView<P> {
  declare readonly inputTxt: InputField;
  declare readonly emotionBtn: Button;
  declare readonly emotionGroup: Group;
  declare readonly emotionList: List;
  declare readonly sendBtn: Button;

  /** Sends the text. Returns true if the request was sent. The input field is then cleared. */
  protected abstract send(text: string): boolean;

  protected override initUI(): void {
    this.emotionGroup.visible = false;
    this.emotionList.layout = new GridLayout({ columns: 7, gap: 2 });
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.inputTxt, 'change', () => fitLine(this.inputTxt));
    this.onTap(this.sendBtn, this.onClickSendBtn);
    this.addL(this.emotionBtn, 'tap', this.#toggleEmotions);
    this.addL(this.emotionList, 'itemTap', ({ data }) => this.#write((data as ItemTap<string>).item));
    this.addL(this, 'tap', this.#onTap);
  }

  protected override removeUI(): void {
    this.emotionGroup.visible = false;
  }

  onClickSendBtn(): void {
    if (this.send(this.inputTxt.text)) this.inputTxt.text = '';
  }

  #toggleEmotions(): void {
    this.emotionList.collection = ChatConstD.EMOT_LIST;
    this.emotionGroup.visible = !this.emotionGroup.visible;
  }

  #write(emotion: string): void {
    this.emotionGroup.visible = false;
    this.emotionList.selectedIndex = -1;
    this.inputTxt.text += signOf(Number(emotion));
    fitLine(this.inputTxt);
  }

  #onTap({ target }: TouchEvent): void {
    if (!isWithin(target, this.emotionGroup) && !isWithin(target, this.emotionBtn))
      this.emotionGroup.visible = false;
  }
}
