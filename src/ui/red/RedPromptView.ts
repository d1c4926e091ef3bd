import { classes } from '#platform/core/classes';
import { RedMarker } from './RedMarker';

/** Marker for conditions that windows register. The skin's states define its looks. */
export class RedPromptView extends RedMarker {}

classes.register('com.RedPromptView', RedPromptView);
