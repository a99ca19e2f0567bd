// One entry for all that the cabinet opens with, so that it arrives in few files.
export * from './cabinet-routes';
export * from './cabinet-services';
