import { StringUtils } from '#platform/core/StringUtils';
import type { TalentInfo, TalentValues } from './TalentInfo';

/** What the talent does with these values, as rich text. */
export const describe = ({ desc }: TalentInfo, values: TalentValues) =>
  StringUtils.textToRichText(StringUtils.substitute(desc, values));
