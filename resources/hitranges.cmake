# Where fingers hit the buildings and aprons follows from their pictures.
add_custom_target(hit_ranges VERBATIM
    COMMAND hitranges ${resources_output}/building ${resources_output}/planes ${resources_output}/Table/HitRanges.plist)
add_dependencies(hit_ranges draw_pictures)
add_dependencies(resources hit_ranges)
