/** Whether the staff console answers an address; the announcements belong to players who are administrators. */
export const isStaffPath = (path: string): boolean => path.startsWith('/admin') && path !== '/admin/announcements'
