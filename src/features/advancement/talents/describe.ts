import { Msg } from '#framework/messages/Msg';
import { StringUtils } from '#platform/core/StringUtils';
import type { TalentInfo, TalentValues } from './TalentInfo';

/** Returns the description with these values as rich text. `desc` is a text or the key of a message. */
export const describe = ({ desc }: TalentInfo, values: TalentValues) =>
  StringUtils.textToRichText(Msg.getParam(desc, values));
