import { recordRows, text } from '#ui/recordRows';

/** Definitions of row classes that only show data. */
recordRows({
  HonorHeroBtnView: { skin: 'HonorHeroBtnViewSkin', parts: { nameTxt: text('title') } },
});
