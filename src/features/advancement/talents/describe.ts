import { Msg } from '#framework/messages/Msg';
import { StringUtils } from '#platform/core/StringUtils';
import type { TalentInfo, TalentValues } from './TalentInfo';

/**
 * Returns the description of a talent as rich text, with `values` in its placeholders. `desc` is a text or
 * the key of a message.
 */
export const describe = ({ desc }: TalentInfo, values: TalentValues) =>
  StringUtils.textToRichText(Msg.getParam(desc, values));
