/*
 * Declares the settings for document templates: the server paths for templates and their regular
 * plans, and the switches for how templates behave. Both groups are reached through
 * `TemplateSettings`.
 */
import { clientPath } from './api-paths';
import { flag, group, options, present, settings } from './options';

/**
 * `TemplateGetAll` and `TemplateGetAllImg` share a default but are separate options, so changing
 * one default leaves the other as it is.
 */
export class TemplateEndPoints extends options({
  TemplateGetAll: clientPath(present('template/list')),
  TemplateGetAllImg: clientPath(present('template/list')),
  TemplateGetById: clientPath(present('template/get_by_id')),
  TemplateCreate: clientPath(present('template/create_by_id')),
  TemplateChangeDescription: clientPath(present('template/modify')),
  TemplateDelete: clientPath(present('template/delete')),
  TemplateCreateRegular: clientPath(present('template/plan/request/v2')),
  TemplateConfirmRegular: clientPath(present('template/plan/confirm')),
  TemplateGetPlan: clientPath(present('template/plan/get_by_id')),
  TemplateDeletePlan: clientPath(present('template/plan/cancel')),
}) {}

export class TemplateOptions extends options({
  /** A template's description on the server also carries its amount and currency. */
  UseAmountInDescription: flag(),
  ResaveDescriptionTemplates: flag(),
  DisabledLoadingDetailsTemplates: flag(),
  OffUpdateDescriptionWhenEditing: flag(),
  OnRegularTemplate: flag(),
}) {}

/**
 * `templateOptions` names the whole section here; the group called `TemplateOptions` has the key
 * `basic` inside it.
 */
export const TemplateSettings = settings('templateOptions', {
  EndPoints: group('endpoints', TemplateEndPoints),
  TemplateOptions: group('basic', TemplateOptions),
});
